using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Screens.Popups;

/// <summary>The object below which pop-ups appear.</summary>
public sealed class PopupsContainer : Component, IPopupsContainer
{
    public SceneObject Anchor => Owner;

    protected override void OnStart() => ServiceLocator.Get<IPopupService>()?.AssignPopupsContainer(this);
}

/// <summary>Puts a canvas on a fixed place; unless told otherwise, above all pop-ups.</summary>
public sealed class PopupSortLayer(string sortingLayerName = SortingLayers.Popups, int sortingOrder = 10001) : Component
{
    protected override void OnStart()
    {
        if (Get<Canvas>() is not { } canvas)
            return;
        (canvas.OverrideSorting, canvas.Order) = (true, sortingOrder);
        if (sortingLayerName.Length > 0)
            canvas.Layer = sortingLayerName;
    }
}
