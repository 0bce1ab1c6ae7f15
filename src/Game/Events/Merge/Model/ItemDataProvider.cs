namespace Oravine.Game.Events.Merge.Model;

/// <summary>Finds the definition of an item by its id.</summary>
public interface IItemDataProvider
{
    /// <summary>Fails for an item that no definition has.</summary>
    BoardItemData GetBoardItemData(string itemId);

    BoardItemData? TryGetBoardItemData(string? itemId);
}

/// <inheritdoc cref="IItemDataProvider"/>
public sealed class ItemDataProvider(IReadOnlyList<BoardItemData> boardItemsData) : IItemDataProvider
{
    private IReadOnlyList<BoardItemData> _items = boardItemsData;

    public void UpdateData(IReadOnlyList<BoardItemData> boardItemsData) => _items = boardItemsData;

    public BoardItemData GetBoardItemData(string itemId) =>
        TryGetBoardItemData(itemId) ?? throw new InvalidOperationException($"No item is defined as {itemId}.");

    public BoardItemData? TryGetBoardItemData(string? itemId) =>
        _items.FirstOrDefault(item => item.ItemIdCapability is { } capability && capability.Id == itemId);
}
