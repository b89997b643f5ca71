#pragma once

// Everything that a captain can buy, barter or open, at prices that never change: together with what he still has, it is
// always worth the same.
namespace HonestPurse {

// The shops' offers, and his riches.
void open();
// Once, for one of them. False when he could not.
bool spend();
// Says what is wrong.
bool isHonest();

} // namespace HonestPurse
