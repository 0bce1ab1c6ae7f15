using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Shelves;

namespace Oravine.Game.Play.Leaving.Offers;

/// <summary>The offer that was chosen for a player who is about to give a level up.</summary>
/// <param name="InAppBundleParams">All that the store offers now.</param>
/// <param name="InAppTypeToggleString">The kind that the configuration asks for.</param>
/// <param name="InAppTypeToggle">The kind that is offered: the season pass or a special offer.</param>
public sealed record FailScreenDynamicBundleData(
    IReadOnlyList<InAppBundleParam> InAppBundleParams, string InAppTypeToggleString, InAppType InAppTypeToggle, bool IsQiroPassAvailable)
{
    /// <summary>Nothing is offered.</summary>
    public static FailScreenDynamicBundleData None { get; } = new([], "", InAppType.SpecialOffer, false);

    public InAppBundleParam? CurrentInAppBundle { get; init; }

    public InAppModel? InAppModel { get; init; }
}
