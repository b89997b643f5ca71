#pragma once

// Tests of one program share its managers, the message bus and the wire. Afterwards they are as the program begins
// with them: nothing of an earlier test is left, and nothing of it still runs.
void renewManagers();
