using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>How large a reward's tooltip is drawn, where that differs from its own size.</summary>
public sealed record TooltipViewPayload(bool ShouldOverrideTooltipScale, Vector3 NewTooltipScale);

/// <summary>Shows the items of a reward side by side.</summary>
/// <param name="entityWrappers">None for a view that leaves the showing to another holder.</param>
public abstract class RewardsHolderViewBase(EntityWrappers? entityWrappers = null) : Component
{
    private RewardsHolder? _rewardsHolder;

    /// <summary>A plain item or an event's currency has got its view.</summary>
    public event Action<GiftData>? OnRewardCreated;

    /// <summary>What to put on the screen.</summary>
    public Element Element => (Element)Owner;

    protected RewardsHolder RewardsHolder => _rewardsHolder ?? throw new InvalidOperationException($"The rewards holder '{Owner.Name}' was not injected");

    protected EntityWrappers? EntityWrappers => entityWrappers;

    protected ILogger Logger { get; private set; } = null!;

    [Inject]
    public void Inject(RewardsPoolController rewardsPool, ILogger logger, IGenericRewardAssetsService genericRewardAssetsService)
    {
        Logger = logger;
        if (entityWrappers != null)
            _rewardsHolder ??= new(rewardsPool, entityWrappers, logger, genericRewardAssetsService);
    }

    public abstract void SetRewards(
        GenericRewardsData? rewardsData, TooltipAnalyticData tooltipAnalyticData = default, TooltipViewPayload? tooltipView = null);

    public void SetGifts(IEnumerable<GiftData> gifts) => SetRewards(new([.. RewardsUtil.CreateGenericRewardsListFromGiftsList(gifts)]));

    protected void RaiseRewardCreated(GiftData gift) => OnRewardCreated?.Invoke(gift);

    protected override void OnDestroy() => _rewardsHolder?.ClearViews();
}
