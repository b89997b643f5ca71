#pragma once

class Album;

// How long the longest frame is while the chat's pages open for the first time, and what they cost while lines arrive and
// while they scroll; and the other long lists, the board and the collection book.
void measureChat(Album& album);
