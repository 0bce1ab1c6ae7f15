using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>What features ask of the lobby's pages and tabs. Without an interface it answers false and does nothing.</summary>
public interface IMenuNavigationService
{
    /// <summary>Whether the lobby's own page shows, and none of those beside it.</summary>
    bool IsInMainScreen { get; }

    void EnableSwipe();

    void DisableSwipe();

    void EnableMenuItems();

    void DisableMenuItems();

    bool IsInScreen(int screenIndex);
}

public sealed class MenuNavigationService : IMenuNavigationService
{
    public bool IsInMainScreen => Menu?.IsInMainScreen == true;

    private static MenuManager? Menu => UIContainer.Instance?.MenuManager;

    public void EnableSwipe() => SetSwipe(true);

    public void DisableSwipe() => SetSwipe(false);

    public void EnableMenuItems() => SetMenuItems(true);

    public void DisableMenuItems() => SetMenuItems(false);

    public bool IsInScreen(int screenIndex) => Menu?.IsInScreen(screenIndex) == true;

    private static void SetSwipe(bool value)
    {
        if (Menu is { } menu)
            menu.IsSwipeEnabled = value;
    }

    private static void SetMenuItems(bool value)
    {
        if (Menu is { } menu)
            menu.AreMenuItemsEnabled = value;
    }
}

[RootInstaller]
public sealed class MenuServicesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Transient<MenuSwipeService>().AsInterfaces();
        bind.Single<MenuNavigationService>().AsInterfaces();
    }
}
