namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Shows the expedition's world map.</summary>
public interface IExpeditionWorldMapPopupController : IExpeditionPopupController, IUnloadable
{
    /// <summary>Fills the map that is shown.</summary>
    Task InitView();

    /// <summary>Ends at once when the map can't be shown.</summary>
    /// <param name="chapterCompleteMode">The map leads the player on to the next chapter.</param>
    Task ShowPopupUntilClosed(bool chapterCompleteMode);

    /// <summary>Ends at once when the map can't be shown.</summary>
    /// <param name="viewReadyCallback">Called when the map can be seen.</param>
    /// <param name="chapterCompleteMode">The map leads the player on to the next chapter.</param>
    Task ShowPopupUntilClosed(Func<Task>? viewReadyCallback, bool chapterCompleteMode);

    Task<bool> PreloadPopupAssets();

    /// <summary>Shows the map as a part of a screen; false when it can't be loaded.</summary>
    Task<bool> ShowPopupOnScreen(SceneObject parent);
}
