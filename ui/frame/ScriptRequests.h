#pragma once

// What scripts ask of the screen: to show what somebody says, to point at a button, to lay something on the quay. The
// root view hears it.
void hearScripts();
// The question that a script has asked is withdrawn.
void closeScriptQuestion();
