using Oravine.Game.Base.Common;
using Oravine.Game.Base.Localization;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Economy.Store;
using Oravine.Game.Interface.Screens.Bubbles;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>One gift of a step. A tap claims it, says why that can't be done, or leads to what sells it.</summary>
public sealed class QiroPassGiftController : Button
{
    public const float Height = 186;

    private const string RewardIsTakenText = "QIRO_PASS_REWARD_TEXT1";
    private const string StepNotCompletedText = "QIRO_PASS_REWARD_TEXT2";
    private const float Frame = 14;
    private const float GiftSize = 148;

    // In a wide cell the claim button stands beside the gift, in a narrow one below.
    private const float WideCell = 300;

    private static readonly QiroPassGiftBackgroundSo Backgrounds = new();
    private static readonly ClaimAnimationConfig ClaimAnimation = new();
    private static readonly Vector2 BubblePositionTop = new(0, 70);
    private static readonly Vector2 BubblePositionDown = new(0, -70);

    private readonly Plate _backgroundImage = new(Backgrounds.NormalSprite, "Background") { Inset = default };
    private readonly Plate _premiumRays = new(Moulds.VioletRays, "Rays") { Inset = new(Frame, Frame, Frame, Frame + Moulds.GoldFrame.Lip), Active = false };
    private readonly Rays _sunBurst = new() { Size = new(Height - 20), Offset = new(0, 8) };
    private readonly Slot _giftDataTransform = new("Gift");
    private readonly QiroPassGiftClaimButtonController _claimButton = new();
    private readonly LockViewer _lockViewer = new();
    private readonly CheckMarkViewer _checkMarkViewer = new();
    private PremiumPassRepository _repository = null!;
    private Func<GiftDataViewer> _giftDataViewerTemplate = null!;
    private GiftData _giftData = null!;
    private ChestInfo? _chestInfo;
    private Action _onGiftClaim = null!;
    private Mould _look = Backgrounds.NormalSprite;
    private bool _isUnlocked;
    private bool _isStepCompleted;
    private bool _isClaimed;
    private bool _isFree;
    private bool _isPremiumPassItem;
    private int _stepIndex;

    public QiroPassGiftController(float width) : base("Reward")
    {
        (Size, MinSize, PressedScale, AnswersHover) = (new(width, Height), new(width, Height), 0.96f, false);
        Content =
        [
            _backgroundImage, _premiumRays, _sunBurst, _giftDataTransform, _checkMarkViewer.TickImage, _lockViewer.Lock,
            _claimButton.Button, _lockViewer, _checkMarkViewer,
        ];
        if (IsWide)
            (_claimButton.Button.Size, _claimButton.Button.Offset) = (new(184, 104), new(82, 6));
        else
            _claimButton.Button.At(Side.Bottom, 0, -24);
        Clicked += OnClick;
    }

    private bool IsWide => Size.X >= WideCell;

    [Inject]
    public void Inject(PremiumPassRepository repository) => _repository = repository;

    public void Initialize(GiftData giftData, bool isFree, int stepIndex, Action onGiftClaim, ChestInfo? chestInfo, bool isPremiumPassItem)
    {
        (_giftData, _isFree, _stepIndex, _onGiftClaim, _chestInfo, _isPremiumPassItem) = (giftData, isFree, stepIndex, onGiftClaim, chestInfo, isPremiumPassItem);
        _giftDataViewerTemplate = PrefabContainerManager.GetGiftDataViewerPrefabByGiftDataKey(giftData.GetGiftDataKey());
        PlaceViewer();
        _claimButton.Initialize(onGiftClaim);
        _look = isPremiumPassItem ? Moulds.GoldFrame : isFree ? Backgrounds.NormalSprite : Backgrounds.PremiumSprite;
        _sunBurst.Alpha = isFree ? 0.1f : 0.27f;
    }

    public void Activate(bool isStepCompleted, bool isUnlocked, bool isClaimed)
    {
        (_isStepCompleted, _isUnlocked, _isClaimed) = (isStepCompleted, isUnlocked, isClaimed);
        _lockViewer.Activate(isUnlocked);
        _checkMarkViewer.Activate(isClaimed);
        _claimButton.Activate(IsClaimable(isStepCompleted, isUnlocked, isClaimed));
        Dress();
    }

    public bool IsClaimable(bool isStepCompleted, bool isUnlocked, bool isClaimed) => isStepCompleted && isUnlocked && !isClaimed;

    public void ClaimedGifts()
    {
        _isClaimed = true;
        _checkMarkViewer.PlayCheckAnimation();
        PlayGiftViewerClaimAnimation();
        _claimButton.Deactivate();
        Dress();
    }

    /// <summary>A second picture of the gift rises out of the cell.</summary>
    public void PlayGiftViewerClaimAnimation()
    {
        var viewer = PlaceViewer();
        viewer.PlayFadeOutAnimation(viewer.Destroy, ClaimAnimation.Duration, ClaimAnimation.FadeOutDelay, ClaimAnimation.MoveAmount);
    }

    public void PlayUnlockAnimation(bool isStepCompleted, bool isClaimed)
    {
        (_isUnlocked, _isStepCompleted, _isClaimed) = (true, isStepCompleted, isClaimed);
        _lockViewer.PlayUnlockAnimation();
        if (isStepCompleted && !isClaimed)
            OnStepCompleted(isUnlocked: true);
    }

    public void OnStepCompleted(bool isUnlocked)
    {
        (_isStepCompleted, _isUnlocked) = (true, isUnlocked);
        if (isUnlocked && !_isClaimed)
            _claimButton.Show();
        Dress();
    }

    public void OnClick()
    {
        if (!_isUnlocked)
            _lockViewer.OnClick();
        if (IsClaimable(_isStepCompleted, _isUnlocked, _isClaimed))
            _onGiftClaim();
        else if (_giftData.giftType == GiftType.GiftBox)
            ShowChest();
        else if (_isStepCompleted && _isUnlocked)
            Explain(RewardIsTakenText);
        else if (!_isStepCompleted && (_isUnlocked || _isFree))
            Explain(StepNotCompletedText);
        else
            OpenPurchasePopUp();
    }

    /// <summary>Low on the display the bubble lies above the cell, elsewhere below; sideways it turns to where there is room.</summary>
    internal (Vector2 Offset, Vector2 Side) PlaceOfBubble()
    {
        var isHigh = WorldPosition.Y + Display.Size.Y / 2 > Display.Size.Y / 3;
        var x = _isPremiumPassItem ? -1 : Parent!.Children.Count == 1 ? 0 : SiblingIndex == 0 ? 1 : -1;
        return (isHigh ? BubblePositionDown : BubblePositionTop, new(x, isHigh ? -1 : 1));
    }

    private void Explain(string localizationId)
    {
        var (offset, side) = PlaceOfBubble();
        PassBubbles.Explain(this, LocalizationUtil.GetTranslation(localizationId), side, offset);
    }

    private void ShowChest()
    {
        var (offset, side) = PlaceOfBubble();
        var bubble = new BubbleChestDisplayerInfo(_chestInfo?.giftList ?? [], offset, this, side, BubbleChestDisplayKind.BubbleChestDisplayer);
        var chest = _chestInfo?.chestType ?? (ChestType)_giftData.type;
        SignalBus.Get<DisplayBubbleChestSignal>().Invoke(bubble, new("qiro_pass", _repository.GenerateEventId(), _stepIndex, $"{chest}"));
    }

    private void OpenPurchasePopUp() => new OpenQiroPassPurchasePopUpCommand(
        onCompleteAction: null, QiroPassPurchasePopUpOpenReason.QiroPassMainPopUpGift, openStoreReason: null, _isPremiumPassItem, !_isPremiumPassItem).Execute();

    private GiftDataViewer PlaceViewer()
    {
        var viewer = _giftDataViewerTemplate();
        viewer.Initialize(_giftData, GiftLook.IconOf(_giftData));
        viewer.CountText.Active = _giftData.giftType != GiftType.GiftBox;
        viewer.Scale = new(MathF.Min(GiftSize, Size.X - 16) / GiftDataViewer.NativeSize);
        _giftDataTransform.Add(viewer);
        return viewer;
    }

    private void Dress()
    {
        var isClaimable = IsClaimable(_isStepCompleted, _isUnlocked, _isClaimed);
        _backgroundImage.Mould = isClaimable ? Moulds.ChosenCard : _isClaimed && _isFree ? Moulds.PaleCard : _look;
        _premiumRays.Active = _isPremiumPassItem && !isClaimable;
        _giftDataTransform.Alpha = _isClaimed ? 0.7f : 1;
        _giftDataTransform.Offset = !isClaimable ? new(0, 14) : IsWide ? new(-92, 14) : new(0, 30);
    }
}
