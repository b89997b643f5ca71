#pragma once

// The awards for coming back each day. None are handed out yet.
class LoginActivity {
public:
    static LoginActivity* singleton() {
        static LoginActivity activity;
        return &activity;
    }

    void clear() {}
};
