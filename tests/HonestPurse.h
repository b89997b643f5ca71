#pragma once

// Everything that a captain can buy, barter, open, exchange or have found, at prices that never change: together with
// what he still has, it is always worth the same.
namespace HonestPurse {

// The shops' offers, and his riches.
void open();
// Once, for one of them. False when he could not. Ends the game when it hasn't saved what he has paid for.
bool spend();
// Says what is wrong.
bool isHonest();
// At the start of a game: the one that he gets when he has left an award box open. False when there is none.
bool readLetter();

} // namespace HonestPurse
