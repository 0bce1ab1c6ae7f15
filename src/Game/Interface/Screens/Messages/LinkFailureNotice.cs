using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Screens.Messages;

/// <summary>Gives the player the address of a page that could not be opened. The notice is soon gone, so it also goes to the clipboard.</summary>
public sealed class LinkFailureNotice : IListener
{
    public void Listen(Subscriptions signals) => signals.On<Uri>(static add => Links.Failed += add, static remove => Links.Failed -= remove, OnFailed);

    private static void OnFailed(Uri address)
    {
        if (UIContainer.Instance is not { } root)
            return;
        Clipboard.Text = address.AbsoluteUri;
        root.WarningNotificationManager.Show(Text.Of("LINK_FAILED", "", address.Authority + address.AbsolutePath.TrimEnd('/')));
    }
}

[RootInstaller]
public sealed class LinkFailureInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<LinkFailureNotice>().AsInterfaces();
}
