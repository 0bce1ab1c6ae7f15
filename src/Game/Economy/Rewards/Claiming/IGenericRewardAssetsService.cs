using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>Knows the look of each chest and pack.</summary>
public interface IGenericRewardAssetsService
{
    /// <summary>Null when the reward has no assets of its own.</summary>
    IAsset? GetAsset(string? rewardId, string assetKey);

    IAsset GetFallbackClaimAsset();
}

/// <summary>Every chest has the built-in look.</summary>
public sealed class BuiltInRewardAssets : IGenericRewardAssetsService
{
    public IAsset? GetAsset(string? rewardId, string assetKey) => null;

    public IAsset GetFallbackClaimAsset() => new ResourceAsset(ChestOpeningPopupView.Asset);
}
