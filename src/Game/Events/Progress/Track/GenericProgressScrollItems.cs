using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Progress.Track;

/// <summary>The kinds of a track's cells. Their lengths tell where everything on the track lies, also what is out of sight.</summary>
/// <param name="startItem">For the first mission.</param>
/// <param name="endItem">For the last one.</param>
/// <param name="loopItems">Take turns between them.</param>
public sealed class GenericProgressScrollItems(
    RowTemplate<GenericProgressScrollItem> startItem, RowTemplate<GenericProgressScrollItem>? endItem = null, params IReadOnlyList<RowTemplate<GenericProgressScrollItem>> loopItems)
{
    public RowTemplate<GenericProgressScrollItem> GetItem(int itemsCount, int index) =>
        index <= 0 ? startItem
        : index >= itemsCount - 1 && endItem != null ? endItem
        : loopItems.Count == 0 ? startItem
        : loopItems[(index - 1) % loopItems.Count];

    /// <summary>How far a cell lies from the track's beginning, which is its left or its lower end.</summary>
    public Vector2 GetItemPosition(int itemsCount, int index, bool vertical)
    {
        var position = Vector2.Zero;
        for (var i = 0; i < index; i++)
            position += GetItem(itemsCount, i).Sample.Size * (vertical ? Vector2.UnitY : Vector2.UnitX);
        return position;
    }

    /// <summary>Where a character stands that enters or leaves a cell.</summary>
    public Vector2 GetCharacterPosition(int itemsCount, int index, bool vertical, bool start)
    {
        var cell = GetItem(itemsCount, index).Sample;
        return GetItemPosition(itemsCount, index, vertical) + (start ? cell.CharacterStartOffset : cell.CharacterEndOffset);
    }
}

/// <summary>The same by the names of templates.</summary>
public sealed record ScrollItems(string? StartItem, string? EndItem, IReadOnlyList<string>? LoopItems)
{
    public string? GetItemNames(int index) => LoopItems is { Count: > 0 } names ? names[Math.Max(index - 1, 0) % names.Count] : null;
}
