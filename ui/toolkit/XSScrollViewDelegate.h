#pragma once

class XSScrollView;

// Hears every change of what a scroll view shows.
class XSScrollViewDelegate {
public:
    virtual ~XSScrollViewDelegate() = default;
    virtual void scrollViewDidScroll(XSScrollView*) {}
    virtual void scrollViewDidZoom(XSScrollView*) {}
};
