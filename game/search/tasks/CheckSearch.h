#pragma once

class XmlFile;

namespace ispy {

class ISpyTaskShower;
class Level;

// Reports what an author has overlooked, and what would leave a search that nobody can win.
void CheckSearch(XmlFile& meta, const Level& level, const ISpyTaskShower& list);

}
