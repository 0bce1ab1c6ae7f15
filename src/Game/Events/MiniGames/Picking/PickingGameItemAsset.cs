using Oravine.Game.Events.MiniGames.Picking.Views;

namespace Oravine.Game.Events.MiniGames.Picking;

/// <summary>How a kind of buried thing looks, as a theme's record of its name says.</summary>
public sealed record PickingGameItemAsset
{
    /// <summary>On the board, drawn for tiles of <see cref="PickingGameBoardItemComponent.TileSide"/>. The box shows the same.</summary>
    public required Sprite Board { get; init; }

    /// <summary>Makes one for a board.</summary>
    public Func<PickingGameBoardItemComponent> BoardItem => () => PickingGameBoardItemComponent.Make(Board);

    /// <summary>Makes its place in the box.</summary>
    public Func<PickingGameCollectionItemComponent> CollectionItem => () => PickingGameCollectionItemComponent.Make(Board);
}
