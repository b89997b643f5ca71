#pragma once

#include "controller/RecordSections.h"

// The two greatest sections of the record, which have sources of their own.

// About the player himself: his money and good name, where he is, and what he has done today.
JsonText playerInfoSection(RecordForm form);
void readPlayerInfo(const engine::Value& saved);

// How the cities have grown, and what was traded on their markets.
JsonText writeCities();
void readCities(const engine::Value& saved);
