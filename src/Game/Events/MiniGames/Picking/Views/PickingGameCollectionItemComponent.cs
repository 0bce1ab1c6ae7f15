using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>The place in the box for one thing that is buried on the board: its shadow, until it is found.</summary>
public sealed class PickingGameCollectionItemComponent : Component
{
    /// <summary>The side of a tile's worth of room in the box.</summary>
    public const int UnitSide = 100;

    private static readonly Material Flat = MakeFlat();

    private PickingGameStageItemData _item = new(0, 0, "");
    private PickingGameItemData _itemConfig = new("", 0, 0);

    public ScenarioBase? RevealedItem { get; init; }

    public ScenarioBase? RevealedIdle { get; init; }

    public ScenarioBase? HiddenIdle { get; init; }

    /// <summary>Where the found thing lands.</summary>
    public required SceneObject BoardItemHolder { get; init; }

    /// <summary>The parts that take the box's colour.</summary>
    public List<Picture> FrameImages { get; init; } = [];

    public string Id => _item.UniqueId;

    public int Width => _itemConfig.Width;

    public int Height => _itemConfig.Height;

    /// <summary>The box's, with which the found thing lands.</summary>
    public Vector3 TargetScale { get; set; } = new(0.5f, 0.5f, 0);

    public static PickingGameCollectionItemComponent Make(Sprite picture)
    {
        var size = picture.Size * UnitSide / PickingGameBoardItemComponent.TileSide;
        var shadow = new Picture(name: "Shadow") { Sprite = picture, Inset = default, Color = Palette.Deep.WithAlpha(0.35f), Material = Flat };
        var found = new Picture(name: "Found") { Sprite = picture, Inset = default, Active = false };
        var arrive = new Scenario { _ => Show(isFound: true), _ => found.PopIn() };
        var idle = new Scenario { _ => Show(isFound: true) };
        var hidden = new Scenario { _ => Show(isFound: false) };
        var view = new PickingGameCollectionItemComponent { BoardItemHolder = shadow, FrameImages = [shadow], RevealedItem = arrive, RevealedIdle = idle, HiddenIdle = hidden };
        _ = new Slot("Box item") { Size = size, Content = [shadow, found, arrive, idle, hidden, view] };
        return view;

        void Show(bool isFound) => (found.Active, found.Scale, shadow.Active) = (isFound, Vector3.One, !isFound);
    }

    public void Initialize(PickingGameStageItemData item, PickingGameItemData itemConfig, bool isRevealed)
    {
        (_item, _itemConfig, Owner.Active) = (item, itemConfig, true);
        (isRevealed ? RevealedIdle : HiddenIdle).ExecuteSafe();
    }

    public async Task RevealItem(PickingGameBoardItemComponent? boardItem)
    {
        if (boardItem == null)
            return;
        await boardItem.CollectItem(BoardItemHolder.WorldPosition, TargetScale * UnitSide / PickingGameBoardItemComponent.TileSide);
        RevealedItem.ExecuteSafe();
    }

    public void SetFrameColor(Color color) => FrameImages.ForEach(image => image.Color = color);

    /// <summary>The lower first, then the narrower.</summary>
    public int CompareTo(PickingGameCollectionItemComponent? item) =>
        item == null ? 1 : Height != item.Height ? Height.CompareTo(item.Height) : Width.CompareTo(item.Width);

    // Only the outline of what is still hidden is seen.
    private static Material MakeFlat()
    {
        var material = new Material("Silhouette");
        material.Properties.Set("_Color1", Color.White);
        return material;
    }
}
