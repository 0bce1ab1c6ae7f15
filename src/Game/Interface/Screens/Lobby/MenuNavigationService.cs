/*
 * Passes questions and orders about the lobby's menu on to the MenuManager of the current
 * UIContainer, which is looked up anew at each call and never kept. The installer binds one
 * service under its interfaces, so that callers depend on IMenuNavigationService alone.
 */
using Oravine.Engine.Injection;

namespace Oravine.Game.Interface.Screens.Lobby;

/// <summary>What features ask of the lobby's pages and tabs. Without an interface it answers false and does nothing.</summary>
public interface IMenuNavigationService
{
    bool IsInMainScreen { get; }

    void EnableMenuItems();

    void DisableMenuItems();

    bool IsInScreen(int screenIndex);
}

public sealed class MenuNavigationService : IMenuNavigationService
{
    /// <summary>
    /// The comparison with true turns the null of a missing menu into false.
    /// </summary>
    public bool IsInMainScreen => Menu?.IsInMainScreen == true;

    private static MenuManager? Menu => UIContainer.Instance?.MenuManager;

    public void EnableMenuItems() => SetEnabled(true);

    public void DisableMenuItems() => SetEnabled(false);

    public bool IsInScreen(int screenIndex) => Menu?.IsInScreen(screenIndex) == true;

    private static void SetEnabled(bool value)
    {
        if (Menu is { } menu)
            menu.AreMenuItemsEnabled = value;
    }
}

[RootInstaller]
public sealed class MenuServicesInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<MenuNavigationService>().AsInterfaces();
}
