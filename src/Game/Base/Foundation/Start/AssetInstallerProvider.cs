namespace Oravine.Game.Base.Foundation;

/// <summary>Lies in the first scene and names the installers of what designers tune.</summary>
public sealed class AssetInstallerProvider(params Installer[] installers) : Component
{
    public IReadOnlyList<Installer> Installers => installers;
}
