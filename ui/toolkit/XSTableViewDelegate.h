#pragma once

#include "ui/toolkit/XSScrollViewDelegate.h"

class XSTableView;
class XSTableViewCell;

// Hears the taps on a table's rows: the first selects a row, further ones on the same row mean it.
class XSTableViewDelegate : public XSScrollViewDelegate {
public:
    virtual void tableCellTouched(XSTableView*, XSTableViewCell*) {}
    virtual void tableCellTouchedAgain(XSTableView*, XSTableViewCell*) {}
};
