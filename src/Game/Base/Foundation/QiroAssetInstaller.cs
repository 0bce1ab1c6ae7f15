using Oravine.Game.Base.Network.Login;

namespace Oravine.Game.Base.Foundation;

/// <summary>Binds what designers tune; it is listed by the first scene.</summary>
public sealed class QiroAssetInstaller : Installer
{
    protected override void Install(Container bind) => bind.Instance(SettingsFile.Load<ProfileSettingsModel>("profile"));
}
