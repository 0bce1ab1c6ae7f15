using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Promotions;

namespace Oravine.Game.Home.Social.InvitePartner;

/// <summary>Knows the canvases of the invitation's tutorial.</summary>
public interface IInvitePartnerTutorialAssetsProvider
{
    /// <summary>In the order of the tutorial's steps; none until the promotion's bundle has come.</summary>
    IReadOnlyList<IAsset> GetTutorialAssets();
}

/// <inheritdoc cref="IInvitePartnerTutorialAssetsProvider"/>
public sealed class InvitePartnerTutorialAssetsProvider : IInvitePartnerTutorialAssetsProvider, IListener
{
    private IReadOnlyList<IAsset> _tutorialAssets = [];

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<PromotionTutorialAssetsAvailableSignal>(), OnTutorialAssetsAvailable);

    public IReadOnlyList<IAsset> GetTutorialAssets() => _tutorialAssets;

    private void OnTutorialAssetsAvailable(PromotionTutorialAssetsAvailablePayload payload)
    {
        if (payload.EventType == InvitePartnerConstants.InvitePartnerTag)
            _tutorialAssets = [.. Enumerable.Range(1, InvitePartnerConstants.InvitePartnerTutorialTotalSteps).Select(number => payload.RemoteBundleHandle.GetAsset($"ftue_{number:00}"))];
    }
}
