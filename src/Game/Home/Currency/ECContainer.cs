using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition;

namespace Oravine.Game.Home.Currency;

/// <summary>Holds what a screen shows of the expedition's currency, while there is an expedition.</summary>
/// <param name="elementContainer">What shows and hides.</param>
/// <param name="rewards">Where the expedition's rewards have their place.</param>
public sealed class ECContainer(Element elementContainer, Element rewards) : Component
{
    public Element GetRewardsHolderView => rewards;

    public void SetActive(bool isActive) =>
        elementContainer.Active = isActive && ServiceLocator.Get<IExpeditionActiveEvent>() is { IsActive: true };
}
