using Oravine.Game.Base.Analytics.Sinks.Outside;

namespace Oravine.Game.Economy.Ads;

[RootInstaller]
public sealed class AdQualityInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<StandInAdQuality>().AsInterfacesAndSelf();
}

/// <summary>The outside service that watches the quality of adverts.</summary>
public interface ILevelPlayService
{
    Task InitializeAdQualityAsync(CancellationToken token);
}

/// <summary>Stands in for it; nothing leaves the machine.</summary>
public sealed class StandInAdQuality : StandInService, ILevelPlayService
{
    public Task InitializeAdQualityAsync(CancellationToken token) => Begin().WaitAsync(token);
}
