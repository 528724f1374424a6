#pragma once
#include <memory>
#include <string>
#include <vector>

namespace Lumo {

// A value of a descriptor file: a single text or a list.
class DataElement {
public:
    explicit DataElement(bool isList) : isList(isList) {}
    virtual ~DataElement() = default;
    virtual std::unique_ptr<DataElement> Duplicate() const = 0;

    const bool isList;
};

class SingleDataElement : public DataElement {
public:
    explicit SingleDataElement(std::wstring text = L"") : DataElement(false), text(std::move(text)) {}
    std::unique_ptr<DataElement> Duplicate() const override { return std::make_unique<SingleDataElement>(text); }

    std::wstring text;  // as written in the file, quotes and all
};

class ListDataElement : public DataElement {
public:
    ListDataElement() : DataElement(true) {}
    std::unique_ptr<DataElement> Duplicate() const override {
        auto copy = std::make_unique<ListDataElement>();
        for (const auto& element : elements) copy->elements.push_back(element->Duplicate());
        return copy;
    }

    std::vector<std::unique_ptr<DataElement>> elements;
};

}
