#pragma once

namespace majong {

struct Field;

// Gives every tile without a kind one, in pairs. The heap is filled in an order in which it could be taken down again;
// where no such order turns up, the rest is filled regardless.
void AssignRandomKinds(Field& field, int kindCount);

}
