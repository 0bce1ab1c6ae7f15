namespace Oravine.Game.Home.Social;

/// <summary>Hands a link straight to the social network's messenger.</summary>
public interface IFacebookShareStrategy
{
    bool IsMessengerAvailable();

    /// <summary>Only while the messenger is available.</summary>
    void ShareWithMessenger(string contentUrl, string title);
}

/// <summary>For platforms without that messenger, such as desktops.</summary>
public sealed class EditorFBShareStrategy : IFacebookShareStrategy
{
    public bool IsMessengerAvailable() => false;

    public void ShareWithMessenger(string contentUrl, string title)
    {
    }
}

[RootInstaller]
public sealed class NativeShareInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<EditorFBShareStrategy>().AsInterfaces().UnlessBound();
}
