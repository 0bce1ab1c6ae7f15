namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>Copies of two slabs and what lies under them, which the tutorial can lift over everything else.</summary>
public sealed class PickingGameTutorialViewHandler(PickingGameBoardTileComponent firstTutorialTile, PickingGameBoardTileComponent secondTutorialTile, Picture tutorialItem) : Component
{
    private string _eventId = "";

    public void InitInnerTutorialSequence(string eventId, PickingGameTutorialItemsData tutorialItemData)
    {
        _eventId = eventId;
        var item = (Picture)tutorialItemData.Item.Owner;
        tutorialItem.Show(item.Sprite);
        (tutorialItem.Size, tutorialItem.Pivot, tutorialItem.Active) = (item.Size, item.Pivot, true);
        Place(tutorialItem, item, item);
        Cover(firstTutorialTile, tutorialItemData.FirstTile, item);
        Cover(secondTutorialTile, tutorialItemData.SecondTile, item);
    }

    public void DeactivateInnerTutorial() =>
        (firstTutorialTile.Owner.Active, secondTutorialTile.Owner.Active, tutorialItem.Active) = (false, false, false);

    public void OnTileClicked(PickingGameBoardTileComponent tutorialTile, PickingGameBoardTileComponent realTile)
    {
        realTile.BreakTile();
        tutorialTile.BreakTile();

        // The item itself lies open under its copy, and leaves for the box.
        tutorialItem.Active = !firstTutorialTile.IsTileBroken || !secondTutorialTile.IsTileBroken;
    }

    private static void Place(SceneObject copy, SceneObject original, SceneObject item) =>
        (copy.Scale, copy.WorldPosition) = (item.Scale, original.WorldPosition with { Z = 0 });

    private void Cover(PickingGameBoardTileComponent copy, PickingGameBoardTileComponent? original, SceneObject item)
    {
        if (original == null)
            return;
        copy.Initialize(_eventId, 0, isTileBroken: false, original.X, original.Y, () => OnTileClicked(copy, original));
        Place(copy.Owner, original.Owner, item);
    }
}
