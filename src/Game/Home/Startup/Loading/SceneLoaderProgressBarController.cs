using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.ContentChest;
using Oravine.Game.Interface.Screens.Curtains;

namespace Oravine.Game.Home.Startup.Loading;

/// <summary>The start's hold on the bar of the loading panel.</summary>
public sealed class SceneLoaderProgressBarController(LoadingPanel loadingPanel) : Component
{
    private Action? _onProgressBarCompleteAction;

    /// <param name="percentage">From 0 to 1.</param>
    public void SetProgress(float percentage) => loadingPanel.SetProgress(percentage);

    /// <summary>The bar shows no names.</summary>
    public void SetProgressWithName(float percentage, string name) => SetProgress(percentage);

    /// <summary>Nothing is left to load by now, so this calls back at once.</summary>
    public void StartProgress(Action onProgressBarCompleteAction)
    {
        _onProgressBarCompleteAction = onProgressBarCompleteAction;
        OnAssetsProcessComplete();
    }

    public void OnThemeCheckComplete() => _onProgressBarCompleteAction?.Invoke();

    // Every session begins in the built-in theme.
    private void OnAssetsProcessComplete()
    {
        CoreLogger.Log($"ContentChestData.GetLastOpenedThemeId() : {ContentChestData.GetLastOpenedThemeId()}");
        ContentChestData.SetActiveThemeId(0);
        _onProgressBarCompleteAction?.Invoke();
    }
}
