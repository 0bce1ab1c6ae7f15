namespace Oravine.Game.Base.Common.Cosmetics;

/// <summary>
/// Keeps the old look on the player's picture until the pop-up has presented the new item, which is selected already.
/// </summary>
public sealed class CosmeticRewardPresentation
{
    private readonly List<(CosmeticType Type, string Id, string? PreviousId)> _pending = [];

    public event Action? Changed;

    public void Hold(CosmeticType type, string id, string? previousId) => _pending.Add((type, id, previousId));

    /// <summary>What to show for a selection: while the newest held item is selected, what was there before the first.</summary>
    public string? GetDisplayId(CosmeticType type, string? selectedId)
    {
        var held = _pending.Where(entry => entry.Type == type).ToList();
        return held.Count > 0 && held[^1].Id == selectedId ? held[0].PreviousId : selectedId;
    }

    /// <summary>The item has been presented.</summary>
    public void Complete(string id)
    {
        if (_pending.RemoveAll(entry => entry.Id == id) > 0)
            Changed?.Invoke();
    }
}
