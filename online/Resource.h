#pragma once

#include <string>

// The faces of other players, which the app's Java part fetches.
class Resource {
public:
    static Resource* singleton();

    // The face of that player has arrived.
    void parseImageWithDataMSG(const std::string& id);
};
