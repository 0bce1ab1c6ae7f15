using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Events.League;

/// <summary>A gem and the pictures that show it. Those that ship with the game count until others are set.</summary>
public sealed record QiroMasterCollectableItemSO : GameItem
{
    public const string TableName = "QiroMasterCollectable";

    /// <summary>The league itself, at the end of the gems.</summary>
    public const int CROWN_COLLECTABLE_ID = 88888;

    private const int FallbackId = 1;

    private (IAsset Gem, IAsset Card)? _local;
    private (IAsset Gem, IAsset Card)? _remote;

    public required string itemName { get; init; }

    /// <summary>The key of the gem's name.</summary>
    public required string localizationKey { get; init; }

    /// <summary>The names of the pictures that ship with the game.</summary>
    public required string gem { get; init; }

    /// <inheritdoc cref="gem"/>
    public required string card { get; init; }

    public IAsset CollectableSprite => _remote?.Gem ?? _local?.Gem ?? new ResourceAsset(gem);

    public IAsset CollectableCardActiveBackgroundSprite => _remote?.Card ?? _local?.Card ?? new ResourceAsset(card);

    /// <summary>A gem that the table does not know looks like the first.</summary>
    public static QiroMasterCollectableItemSO GetCollectableItemSO(int id) =>
        GameItemManager.GetGameItem<QiroMasterCollectableItemSO>(TableName, id)
        ?? GameItemManager.GetGameItem<QiroMasterCollectableItemSO>(TableName, FallbackId)
        ?? throw new InvalidDataException($"{TableName} must hold an item {FallbackId}");

    public void SetRemoteAssets(IAsset collectableSprite, IAsset collectableCardActiveBackgroundSprite) =>
        _remote = (collectableSprite, collectableCardActiveBackgroundSprite);

    /// <summary>Changes what is shown only while no remote pictures are set.</summary>
    public void SetLocalAssets(IAsset localCollectableSprite, IAsset localCollectableCardActiveBackgroundSprite) =>
        _local = (localCollectableSprite, localCollectableCardActiveBackgroundSprite);
}
