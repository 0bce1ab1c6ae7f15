using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Lobby.Menu;

namespace Oravine.Game.Interface.Screens;

/// <summary>
/// Opens and closes screens and pop-ups by their ids. The stack holds what is open, in the order in which it is seen: the
/// latest on top, but pop-ups in front of all screens. A screen leaves it in the moment it begins to close, whatever its
/// animation still shows.
/// </summary>
public sealed class ScreenManager(
    UILoader uiLoader, UIData uiData, MenuManager menuManager, IAssetManager assetManager, ILogger logger)
{
    private readonly List<string> _screenStackById = [];
    private readonly OrderManager _screenOrderManager = OrderManager.ForScreens();
    private readonly OrderManager _popUpOrderManager = OrderManager.ForPopUps();
    private List<Screen>? _closedTogether;

    public ScreenOpenedEventHandler ScreenOpenedEventHandler { get; } = new();

    public ScreenClosedEventHandler ScreenClosedEventHandler { get; } = new();

    /// <summary>How many screens are open, one that was opened twice counted twice.</summary>
    public int GetOpenedScreenAmount() => _screenStackById.Count;

    /// <summary>The screen if it stands, open or not.</summary>
    public Screen? GetScreen(string screen) => uiLoader.Find(screen);

    public bool IsScreenActive(string screenName) => _screenStackById.Contains(screenName);

    /// <summary>The open screen in front of all others.</summary>
    public Screen? Peek() => _screenStackById.Count > 0 ? uiLoader.Find(_screenStackById[^1]) : null;

    public bool IsInLobby() => uiLoader.Find(MenuManager.LobbyScreen) != null;

    public bool IsLobbySwipeScreenActive() => IsInLobby() && menuManager.GetCurrentScreen()?.GetName() == MenuManager.LobbyScreen;

    public bool IsOnMenuScreen(string screen) => menuManager.CheckIfItIsMenuScreen(screen);

    /// <summary>Opens a screen, building it first if need be. A page of the lobby opens the whole lobby at that page.</summary>
    public Screen OpenScreen(string screen, ScreenArguments? args = null)
    {
        UIContainer.Instance?.ArrangeScreens(isOpening: true);
        var opened = uiLoader.Find(screen) ?? uiLoader.LoadScreen(screen);
        if (IsOnMenuScreen(screen))
        {
            menuManager.ActivateAndSetOrderOfAllMenuScreens(args, this);
            opened = Open(uiLoader.Find(MenuManager.LobbyScreen)!, args);
            menuManager.OpenAndSetOrderMenuPanel(screen, args, this);
        }
        else
        {
            Open(opened, args);
        }

        UIContainer.Instance?.ArrangeScreens();
        ScreenOpenedEventHandler.OnScreenOpen(opened);
        return opened;
    }

    /// <summary>Builds a new instance of a screen that is thrown away after use, and opens it; null when that fails.</summary>
    public async Task<Screen?> OpenScreenAsync(string screen, ScreenArguments? args = null)
    {
        if (!uiData.IsAddressable(screen))
            return Fail("Popup addressable asset is null");

        UIContainer.Instance?.ArrangeScreens(isOpening: true);
        var load = await assetManager.InstantiateAsync(
            new AddressableAsset(uiData[screen].Template), new("ScreenManager"), UIContainer.Instance?.GeneralParent);
        if (load.Result is not { } instance)
        {
            UIContainer.Instance?.ArrangeScreens();
            return null;
        }

        var opened = instance.Get<Screen>();
        if (opened == null || uiLoader.Find(screen) != null)
        {
            assetManager.Release(instance);
            UIContainer.Instance?.ArrangeScreens();
            return Fail(opened == null ? "the component doesn't exists: Screen" : $"the popup already opened: {opened.GetName()}");
        }

        opened.OnLoad();
        uiLoader.Remove(screen);
        uiLoader.Add(opened);
        Open(opened, args);
        ScreenOpenedEventHandler.OnScreenOpen(opened);
        return opened;

        Screen? Fail(string reason)
        {
            logger.Error($"An error occurred while attempting to open the popup: {screen}, {reason}");
            return null;
        }
    }

    /// <summary>Closes an open screen with its animation; null when it is not open. It stays ready for the next time.</summary>
    public Screen? CloseScreen(string screen, CloseScreenArguments closeScreenArguments = default)
    {
        if (uiData.IsAddressable(screen))
        {
            var closing = uiLoader.Find(screen);
            CloseScreenAsync(screen, closeScreenArguments).Forget();
            return closing;
        }

        if (TakeOff(screen) is not { } instance)
            return null;
        instance.Deactivate(closeScreenArguments);
        AfterClosing(screen, instance, closeScreenArguments);
        TellClosed(instance);
        return instance;
    }

    /// <summary>Closes an open screen without animation.</summary>
    public Screen? CloseScreenNow(string screen, CloseScreenArguments closeScreenArguments = default)
    {
        if (TakeOff(screen) is not { } instance)
            return null;
        instance.DeactivateNow(closeScreenArguments);
        AfterClosing(screen, instance, closeScreenArguments);
        if (uiData.IsAddressable(screen))
        {
            uiLoader.Remove(screen);
            assetManager.Release(instance.Owner);
        }

        TellClosed(instance);
        return instance;
    }

    /// <summary>Closes a screen that is thrown away after use; ends when it is gone.</summary>
    public async Task<Screen?> CloseScreenAsync(string screen, CloseScreenArguments closeScreenArguments = default)
    {
        if (TakeOff(screen) is not { } instance)
            return null;
        if (uiData.IsAddressable(screen))
            uiLoader.Remove(screen);
        AfterClosing(screen, instance, closeScreenArguments);
        var exit = instance.DeactivateAsync(closeScreenArguments);
        TellClosed(instance);
        await exit;
        if (uiData.IsAddressable(screen))
            assetManager.Release(instance.Owner);
        return instance;
    }

    /// <summary>Closes everything that is open now; what opens while the animations play stays.</summary>
    public void CloseAllScreens() => CloseAll(screen => CloseScreen(screen));

    public void CloseAllScreensNow() => CloseAll(screen => CloseScreenNow(screen));

    /// <summary>Closes pop-ups until a plain screen is on top.</summary>
    public void CloseAllPopUpsUntilScreen() => CloseTogether(() =>
    {
        while (Peek() is PopUp popUp)
            CloseScreen(popUp.GetName());
    });

    public void BlocksRaycasts(string screen) => uiLoader.Find(screen)?.BlocksRaycasts();

    /// <summary>For a screen that has thrown itself away.</summary>
    public void RemoveScreen(string screen) => uiLoader.Remove(screen);

    /// <summary>The next place among the pop-ups, for a canvas that is no screen.</summary>
    public int GetIncrementedOrder() => _popUpOrderManager.GetIncrementedOrder();

    public void SetSortOrder(Screen screen)
    {
        screen.Owner.Active = true;
        var places = PlacesOf(screen);
        if (places.IsFull)
            MoveDown(places);
        places.SetSortOrder(screen);
    }

    /// <summary>Slides the lobby to a page; null when it does not stand.</summary>
    public Screen? ActivateMenuScreenSlowly(string screen, ScreenArguments? args = null)
    {
        if (uiLoader.Find(screen) is not { } instance)
            return null;
        menuManager.SlideTo(screen, args);
        instance.Activate(args);
        return instance;
    }

    /// <summary>As above; ends with the slide.</summary>
    public Task ActivateMenuScreenSlowlyTask(string screen, ScreenArguments? args = null) =>
        menuManager.SlideTo(screen, args)?.Finished() ?? Task.CompletedTask;

    public void MakeCurrencyVisualizerInteractable() => UIContainer.Instance?.CurrencyVisualizerContainer.SetInteractable(true);

    public void MakeCurrencyVisualizerNotInteractable() => UIContainer.Instance?.CurrencyVisualizerContainer.SetInteractable(false);

    private Screen Open(Screen screen, ScreenArguments? args)
    {
        SetSortOrder(screen);
        screen.Activate(args);
        var place = screen is PopUp ? _screenStackById.Count : _screenStackById.FindLastIndex(id => uiLoader.Find(id) is not PopUp) + 1;
        _screenStackById.Insert(place, screen.GetName());
        return screen;
    }

    private OrderManager PlacesOf(Screen screen) => screen is PopUp ? _popUpOrderManager : _screenOrderManager;

    /// <summary>Gives what is open the first places again, before the next place would be that of something else.</summary>
    private void MoveDown(OrderManager places)
    {
        places.ResetOrder();
        var open = uiLoader.LoadedScreensById.Values.Where(screen => screen.IsShown && PlacesOf(screen) == places);
        foreach (var screen in open.OrderBy(screen => screen.Canvas.Order).ToList())
        {
            places.SetSortOrder(screen);
            screen.Canvas.Enabled = true;
        }
    }

    /// <summary>
    /// Takes all entries of a screen off the stack. Quick taps can close a screen that is no longer on top; were the top
    /// entry taken instead, a screen would stay open that nothing can close.
    /// </summary>
    private Screen? TakeOff(string screen)
    {
        var entry = IsOnMenuScreen(screen) ? MenuManager.LobbyScreen : screen;
        return _screenStackById.RemoveAll(id => id == entry) > 0 ? uiLoader.Find(screen) : null;
    }

    private void AfterClosing(string screen, Screen instance, CloseScreenArguments closeScreenArguments)
    {
        menuManager.CheckIfItIsMenuScreenAndDeactivateMenuScreens(screen, closeScreenArguments);
        ScreenClosedEventHandler.OnScreenClose(instance);
        UIContainer.Instance?.ArrangeScreens();
    }

    private void CloseAll(Action<string> close) => CloseTogether(() =>
    {
        while (_screenStackById.Count > 0)
        {
            var top = _screenStackById[^1];
            Guard(() => close(top));
            _screenStackById.RemoveAll(id => id == top);
        }

        _popUpOrderManager.ResetOrder();
        _screenOrderManager.ResetOrder();
    });

    /// <summary>Runs the completion callbacks only after all the screens are closed, so that what opens next stays open.</summary>
    private void CloseTogether(Action close)
    {
        var isOuter = _closedTogether == null;
        var closed = _closedTogether ??= [];
        try
        {
            close();
        }
        finally
        {
            if (isOuter)
                _closedTogether = null;
        }

        if (isOuter)
            closed.ForEach(screen => Guard(screen.TellClosed));
    }

    private void TellClosed(Screen screen)
    {
        if (_closedTogether != null)
            _closedTogether.Add(screen);
        else
            screen.TellClosed();
    }

    private void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            logger.Exception(e);
        }
    }
}
