namespace Oravine.Game.Base.Configuration;

public interface IReadOnlyConfigurationResolver
{
    /// <summary>The configuration that was applied last; none before the first.</summary>
    GameConfig? AdminConfiguration { get; }
}

public sealed class ConfigurationResolver : IReadOnlyConfigurationResolver
{
    public GameConfig? AdminConfiguration { get; set; }
}

[RootInstaller]
public sealed class ConfigurationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<ConfigurationResolver>().AsInterfacesAndSelf();
}
