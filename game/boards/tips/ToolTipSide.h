#pragma once

// Right and Left say where the box stands, seen from its point. Top and Bottom say at which of its edges the arrow is.
enum class ToolTipSide { Left, Right, Bottom, Top };

inline bool IsVertical(ToolTipSide side) { return side == ToolTipSide::Top || side == ToolTipSide::Bottom; }
