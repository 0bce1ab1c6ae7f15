/*
 * Gives injected code a way to the interface root that stands at the moment, UIContainer.Instance,
 * and switches between the lobby and a feature or level that fills the display. What goes through
 * Root throws while no interface stands; what asks UIContainer.Instance with a null check does
 * nothing then. Hiding the lobby or entering a mini game remembers the currency panel's visibility
 * in one field, and showing the lobby again puts it back, so these calls belong in pairs. The
 * installer at the end registers the service together with the configuration, the catalogue and
 * the loader it needs.
 */
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby;
using Oravine.Game.Home.Lobby.Menu;

namespace Oravine.Game.Interface.Screens;

/// <summary>The interface's root for those who are injected.</summary>
public interface IUIContainerService
{
    int GetPopupIncrementedOrder();

    void DontBlockInput();

    void DontBlockInputSafe();

    void BlockInput();

    void BlockInputSafe();

    void BlockInputPriority(object key);

    void DontBlockInputPriority(object key);

    bool IsStoreActive();

    Element ScreenRectTransform { get; }

    /// <summary>Keeps taps away while the action runs, also when it fails.</summary>
    Task RunBlockedAction(Func<Task> action);

    /// <summary>Closes everything and hides the currency panel, for a feature that fills the display.</summary>
    void HideLobbyUI();

    void ShowLobbyUI();

    /// <summary>As <see cref="HideLobbyUI"/>, at once, with the screens of a level made ready.</summary>
    void EnterMiniGameUI();

    void ExitMiniGameUI();
}

public sealed class UIContainerService(UILoader uiLoader) : IUIContainerService, IScreenManager, IOpenWindows
{
    private CurrencyPanelVisibility? _cachedCurrencyPanelVisibility;

    public bool IsWindowOpen => UIContainer.Instance?.IsWindowOpen == true;

    public Element ScreenRectTransform => Root.ScreenRectTransform;

    private static UIContainer Root => UIContainer.Instance ?? throw new InvalidOperationException("The interface does not stand yet");

    void IScreenManager.OpenScreen(string screen, ScreenArguments? args) => Root.ScreenManager.OpenScreen(screen, args);

    public int GetPopupIncrementedOrder() => Root.ScreenManager.GetIncrementedOrder();

    public void DontBlockInput() => UIContainer.Instance?.DontBlockInput();

    public void DontBlockInputSafe() => UIContainer.Instance?.DontBlockInputSafe();

    public void BlockInput() => Root.Curtain.BlockInput();

    /// <summary>
    /// Blocks like BlockInput, but is silently skipped when no interface stands, where BlockInput
    /// throws.
    /// </summary>
    public void BlockInputSafe() => UIContainer.Instance?.Curtain.BlockInput();

    public void BlockInputPriority(object key) => Root.BlockInputPriority(key);

    public void DontBlockInputPriority(object key) => UIContainer.Instance?.DontBlockInputPriority(key);

    public bool IsStoreActive() => Root.IsStoreActive();

    public async Task RunBlockedAction(Func<Task> action)
    {
        // Stands before the try: if there is no interface, this throws, the action does not run
        // and nothing is unblocked.
        BlockInput();
        try
        {
            await action();
        }
        finally
        {
            // Avoids Root, because the interface may be gone when the action ends, and a throw
            // here would hide the action's own exception.
            UIContainer.Instance?.DontBlockInput();
        }
    }

    public void HideLobbyUI()
    {
        // Must come before the panel is hidden, or HiddenVisibility itself would be remembered.
        RememberCurrencyPanel();
        Root.ScreenManager.CloseAllScreens();
        HideCurrencyPanel();
        BackGroundManager.Instance?.SetDarkenerVisibility(false);
    }

    public void ShowLobbyUI()
    {
        Root.ScreenManager.OpenScreen(MenuManager.LobbyScreen);
        RestoreCurrencyPanel();
        BackGroundManager.Instance?.SetDarkenerVisibility(true);
    }

    public void EnterMiniGameUI()
    {
        RememberCurrencyPanel();
        Root.ScreenManager.CloseAllScreensNow();
        // Follows the closing, because the loader switches off only screens that are no longer
        // shown. Screens of these two states are built if they don't stand yet.
        uiLoader.PostLoadUIStates(UIState.NORMALSEQUENCE, UIState.SHAREDPLAY);
        HideCurrencyPanel();
        BackGroundManager.Instance?.SetDarkenerVisibility(false);
    }

    public void ExitMiniGameUI() => ShowLobbyUI();

    private void RememberCurrencyPanel() => _cachedCurrencyPanelVisibility = Root.CurrencyVisualizerContainer.CurrencyPanelVisibility;

    private static void HideCurrencyPanel() =>
        Root.CurrencyVisualizerContainer.CurrencyPanelVisibility = CurrencyPanelVisibility.HiddenVisibility;

    private void RestoreCurrencyPanel()
    {
        // Null until something was hidden for the first time; the panel then keeps the visibility
        // it has.
        if (_cachedCurrencyPanelVisibility is { } visibility)
            Root.CurrencyVisualizerContainer.CurrencyPanelVisibility = visibility;
    }
}

[RootInstaller]
public sealed class UIContainerInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.From(_ => UIConfig.Load());
        bind.Single<UIData>();
        bind.Single<UILoader>();
        bind.Single<UIContainerService>().AsInterfacesAndSelf();
        bind.Single<LegacyPopUpsProvider>().AsInterfaces();
    }
}
