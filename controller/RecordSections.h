#pragma once

#include "foundation/JsonText.h"

// Where the player's game goes. They hold the same, but for a few members.
enum class RecordForm {
    // All sections, as objects and lists.
    File,
    // To the server: each section is a JSON text.
    Upload,
    // The same between two uploads: only what stands about the player himself.
    Short,
};

// Adds the sections of the running game to its record.
void writeSections(JsonText& record, RecordForm form);
// What the player has reached in the challenges: the one section that they may change.
JsonText challengeSection();
void readChallenges(const engine::Value& saved);

// What the player has dug up, in place of what he holds now.
void readTreasures(const engine::Value& saved);

// Fills an empty game. False when the record says nothing about the player.
bool readSections(const engine::Value& record);
// A record from the server, in the form of the file.
engine::Value unpackedRecord(const engine::Value& reply);
