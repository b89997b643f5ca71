#pragma once

// Asked before anything that needs the server. Without a connection the player is told so.
bool isConnected();
