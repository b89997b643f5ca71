#pragma once

// The achievements and their titles. There are none to reach yet.
class CAchieve {
public:
    static CAchieve* singleton() {
        static CAchieve achievements;
        return &achievements;
    }

    void Clear() {}
};
