#pragma once

namespace majong {

struct Field;

// Gives every tile without a kind one, such that the heap can be cleared. False when no way to clear it was found: its
// shape or its given kinds prevent that. It is filled all the same.
bool AssignRandomKinds(Field& field, int kindCount);

}
