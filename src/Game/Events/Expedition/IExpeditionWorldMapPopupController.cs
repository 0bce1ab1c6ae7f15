namespace Oravine.Game.Events.Expedition;

/// <summary>Holds loaded views, and gives them back when told.</summary>
public interface IUnloadable
{
    void Unload();
}

/// <summary>Shows the expedition's world map.</summary>
public interface IExpeditionWorldMapPopupController : IUnloadable
{
    /// <summary>None while the map is not loaded.</summary>
    Component? PopupView { get; }

    /// <summary>Shows the map as a part of a screen; false when it can't be loaded.</summary>
    Task<bool> ShowPopupOnScreen(SceneObject parent);
}
