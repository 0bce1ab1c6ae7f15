/*
 * Lays out the gifts of one step in a row and passes claims and animations on to them. The base
 * class builds the gift controllers; its two subclasses, for the pass and for the premium tier,
 * supply the rewards and the way to claim them. The first Activate builds the row, and each later
 * one only refreshes the completed, unlocked and claimed flags on the same gifts. Injection must
 * come before the first Activate, because building injects services into each gift.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The gifts of one step on one track, side by side. They are made once and live as long as their row.</summary>
public abstract class PassGiftGroup : Row
{
    private const float Gap = 6;
    private const float PlusWidth = 44;
    private const float WidestGift = 380;

    private readonly List<QiroPassGiftController> _gifts = [];
    private readonly float _room;
    /// <summary>
    /// Kept because the gifts are made only in Build, after this row itself has been injected.
    /// </summary>
    private Container _services = null!;

    private protected PassGiftGroup(string name, float room) : base(Gap, name) => (_room, Size) = (room, new(room, QiroPassGiftController.Height));

    protected bool IsInitialized { get; private set; }

    protected IReadOnlyList<QiroPassGiftController> Gifts => _gifts;

    protected int StepIndex { get; private set; }

    [Inject]
    public void Inject(Container services) => _services = services;

    /// <summary>
    /// The sound plays once for the whole group, not once per gift; without a SoundManager the
    /// gifts are still shown as claimed.
    /// </summary>
    public void PlayCollectAnimation()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        _gifts.ForEach(gift => gift.ClaimedGifts());
    }

    public void PlayUnlockAnimation(bool isStepCompleted, bool isClaimed) => _gifts.ForEach(gift => gift.PlayUnlockAnimation(isStepCompleted, isClaimed));

    public void OnStepCompleted(bool isUnlocked) => _gifts.ForEach(gift => gift.OnStepCompleted(isUnlocked));

    /// <summary>Claims what the group holds, if that can be done.</summary>
    public abstract void OnGiftClaim();

    /// <summary>
    /// Callers check IsInitialized first, because a second call would add another set of gifts
    /// beside the old ones.
    /// </summary>
    protected void Build(RewardInfo rewardInfo, bool isFree, int stepIndex, bool hasPlusSigns, bool isPremiumPassItem)
    {
        (StepIndex, IsInitialized) = (stepIndex, true);
        // A chest counts as a single gift, whatever it holds; its contents go to the gift
        // separately as chestInfo.
        List<GiftData> gifts = rewardInfo.isChest ? [rewardInfo.chestInfo.GetGiftData()] : rewardInfo.giftDataList;
        // The space from one gift to the next: 6 without plus signs, and 6 + 44 + 6 = 56 with
        // them.
        var between = Gap + (hasPlusSigns ? PlusWidth + Gap : 0);
        // Shares out what the gaps leave: three gifts with plus signs in a room of 840 get (840 -
        // 112) / 3, about 243 each. A single gift would get all 840 and is held to 380. The
        // maximum with 1 keeps an empty list from dividing by zero.
        var width = MathF.Min(WidestGift, (_room - between * (gifts.Count - 1)) / Math.Max(gifts.Count, 1));
        foreach (var (index, giftData) in gifts.Index())
        {
            if (hasPlusSigns && index > 0)
                Add(new Label("+", "Plus") { Size = new(PlusWidth, 70), Style = Lettering.Edged(60), Color = isFree ? Color.White : Tone.Yellow.Light });
            var gift = new QiroPassGiftController(width);
            // Comes before Initialize, so that the gift has its services by the time it is set up.
            _services.InjectTree(gift);
            Add(gift);
            // Each gift gets the group's own OnGiftClaim, so whichever of them calls it, the whole
            // step is claimed and all its gifts play along.
            gift.Initialize(giftData, isFree, stepIndex, OnGiftClaim, rewardInfo.isChest ? rewardInfo.chestInfo : null, isPremiumPassItem);
            _gifts.Add(gift);
        }
    }
}

/// <summary>What a step of the pass itself brings.</summary>
public sealed class QiroPassGiftGroup(float room) : PassGiftGroup("Pass rewards", room)
{
    private QiroPassController _pass = null!;
    private bool _isFree;

    [Inject]
    public void Inject(QiroPassController pass) => _pass = pass;

    public void Activate(QiroPassStepUserHistory history, QiroPassStep step, int stepIndex, bool useSmallTemplate, bool isOnlyPremiumQiroPassToggleActive)
    {
        // Step index, free flag and gifts are fixed by the first call.
        if (!IsInitialized)
        {
            _isFree = isOnlyPremiumQiroPassToggleActive || step.isFree;
            Build(step.rewardInfo, _isFree, stepIndex, hasPlusSigns: !useSmallTemplate, isPremiumPassItem: false);
        }

        // When only the premium toggle is active, the step counts as unlocked whatever its history
        // says, in line with _isFree above.
        foreach (var gift in Gifts)
            gift.Activate(history.isStepCompleted, isOnlyPremiumQiroPassToggleActive || history.isUnlocked, history.isClaimed);
    }

    public override void OnGiftClaim()
    {
        _pass.ClaimStepReward(StepIndex, _isFree);
        PlayCollectAnimation();
    }
}

/// <summary>What the same step brings to those who own the premium tier.</summary>
public sealed class PremiumPassGiftGroup(float room) : PassGiftGroup("Premium rewards", room)
{
    private PremiumPassRepository _repository = null!;
    private PremiumPassPurchaseService _premium = null!;

    [Inject]
    public void Inject(PremiumPassRepository repository, PremiumPassPurchaseService premium) => (_repository, _premium) = (repository, premium);

    public void Activate(PremiumPassUserHistory premiumPassUserHistory, PremiumPassStep premiumPassStep, int stepIndex)
    {
        // Premium gifts are built as not free, which also gives them yellow plus signs.
        if (!IsInitialized)
            Build(premiumPassStep.rewardInfo, isFree: false, stepIndex, hasPlusSigns: true, isPremiumPassItem: true);

        // A step that was completed and not shown yet waits for its moment in the replay.
        var isCompleted = premiumPassUserHistory is { isStepCompleted: true, isShowed: true };
        foreach (var gift in Gifts)
            gift.Activate(isCompleted, premiumPassUserHistory.isUnlocked, premiumPassUserHistory.isClaimed);
    }

    public override void OnGiftClaim()
    {
        // A step that cannot be claimed ends here, so neither sound nor animation suggests a
        // reward.
        if (!_repository.IsStepRewardClaimable(StepIndex))
            return;
        _premium.ClaimStepReward(StepIndex);
        PlayCollectAnimation();
    }
}
