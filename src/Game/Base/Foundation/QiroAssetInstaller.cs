using Oravine.Engine.Injection;

namespace Oravine.Game.Base.Foundation;

/// <summary>Binds what designers tune; it is listed by the first scene.</summary>
public sealed class QiroAssetInstaller : Installer
{
    protected override void Install(Container bind)
    {
    }
}
