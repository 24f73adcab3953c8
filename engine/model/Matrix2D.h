#pragma once
#include "engine/model/MathUtils.h"

#include <span>
#include <vector>

namespace Tallow::QuillEngine {

/// A rectangle of items addressed by column and row. Reading outside it yields the default value; writing
/// needs a place inside. `ForEach` goes column by column, a range-based for row by row.
template <class T>
class Matrix2D {
public:
    Matrix2D() = default;
    Matrix2D(int width, int height) : _width(width), _height(height), _items(size_t(width) * height) {}

    int Width() const { return _width; }
    int Height() const { return _height; }
    bool Contains(Index2D index) const {
        return MathUtils::InRangeX(index, {}, {_width, _height}) &&
               MathUtils::InRangeY(index, {}, {_width, _height});
    }

    T GetItem(Index2D index) const { return Contains(index) ? _items[Place(index)] : T(); }
    void SetItem(Index2D index, T value) { _items[Place(index)] = std::move(value); }
    /// The item itself, to be changed in place.
    T& operator[](Index2D index) { return _items[Place(index)]; }
    const T& operator[](Index2D index) const { return _items[Place(index)]; }
    /// The live items of a column, top to bottom.
    std::span<T> GetColumn(int x) { return {_items.data() + size_t(x) * _height, size_t(_height)}; }

    template <class Action>
    void ForEach(Action action) const {
        for (int x = 0; x < _width; ++x)
            for (int y = 0; y < _height; ++y) action(x, y, _items[Place({x, y})]);
    }
    /// Both ends of the ranges are included.
    template <class Action>
    void For(int xFrom, int xTo, int yFrom, int yTo, Action action) const {
        for (int x = xFrom; x <= xTo; ++x)
            for (int y = yFrom; y <= yTo; ++y) action(_items[Place({x, y})]);
    }

    class MatrixIterator {
    public:
        MatrixIterator(const Matrix2D& matrix, Index2D at) : _matrix(matrix), _at(at) {}
        const T& operator*() const { return _matrix[_at]; }
        MatrixIterator& operator++() {
            if (++_at.x == _matrix._width) _at = {0, _at.y + 1};
            return *this;
        }
        bool operator==(const MatrixIterator& other) const { return _at == other._at; }

    private:
        const Matrix2D& _matrix;
        Index2D _at;
    };
    MatrixIterator begin() const { return {*this, {0, 0}}; }
    MatrixIterator end() const { return {*this, {0, _height}}; }

private:
    size_t Place(Index2D index) const { return size_t(index.x) * _height + index.y; }

    int _width = 0, _height = 0;
    std::vector<T> _items;
};

} // namespace Tallow::QuillEngine
