using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Prices;

/// <summary>Where levels and the lobby find their prices.</summary>
public sealed class EconomyManager(IPriceService prices)
{
    public LinearPriceCalculator priceCalculator { get; } = new(prices);
}

[RootInstaller]
public sealed class EconomyManagerInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<EconomyManager>();
}
