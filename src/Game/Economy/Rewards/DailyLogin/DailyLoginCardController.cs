using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Viewers;

namespace Oravine.Game.Economy.Rewards.DailyLogin;

/// <summary>One day of the week of visits. Its front covers the gifts until it is turned over.</summary>
public class DailyLoginCardController : Element
{
    private const float HalfTurnSeconds = 0.16f;

    private readonly Slot _cardContainer = new("Card") { Inset = default };
    private readonly Plate _backFace = new(Moulds.OutlinedCard, "Back") { Inset = default };
    private readonly Plate _frontFace = new(Moulds.VioletRays with { Radius = 48 }, "Front") { Inset = default };
    private readonly Row _giftContainer = new(40, "Gifts") { Offset = new(0, -20) };
    private readonly Label _dayText = new("", "Day") { Dock = Side.Top, Offset = new(0, -14), Size = new(220, 64), Style = Lettering.Edged(48) };
    private readonly Picture _checkMark = Marks.Tick(88);
    private List<GiftData> _currentGiftDatas = [];
    private DailyLoginController _dailyLoginController = null!;
    private int _day;

    public DailyLoginCardController(Vector2 size, string cover = "icons/question") : base("Day")
    {
        Size = size;
        _backFace.Add(_giftContainer);
        _frontFace.Add(new Picture(cover) { Offset = new(0, -26), Size = new(160), KeepShape = true, Shadow = 6 });
        _cardContainer.Content = [_backFace, _frontFace, _dayText];
        Content = [_cardContainer, _checkMark];
    }

    public void Initialize(List<GiftData> gifts, DailyLoginController controller, int day)
    {
        (_currentGiftDatas, _dailyLoginController, _day) = (gifts, controller, day);
        (Name, _dayText.Text) = ($"Day {day}", Text.Of("DAILY_LOGIN_DAY", "Day {0}", day));
        foreach (var former in _giftContainer.Children.ToArray())
            former.DestroyNow();
        foreach (var gift in gifts is [var single] ? [single] : (GiftData[])[new(0, 0, GiftType.GiftBox)])
        {
            var viewer = new SimpleGiftDataViewer { ImageSizeMultiplier = 1.15f, IsSecondsToOneLetterFormatEnable = true };
            viewer.Initialize(gift);
            _giftContainer.Add(viewer);
        }

        _backFace.Mould = Moulds.OutlinedCard;
        SetClose();
    }

    public void SetClose() => (_checkMark.Active, _frontFace.Active) = (false, true);

    public void SetOpened()
    {
        (_checkMark.Active, _frontFace.Active) = (true, false);
        foreach (var viewer in GetAllBelow<SimpleGiftDataViewer>(inactive: true))
            viewer.CountText.Active = false;
    }

    public virtual void PrepareToOpen()
    {
        (_checkMark.Active, _backFace.Mould) = (false, Moulds.ChosenCard);
        GameStatsManager.Instance.OnDailyLoginRwd(_currentGiftDatas, _day);
    }

    public void OpenAnimation() => new Sequence()
        .Insert(0, Turn(1, 0))
        .InsertCallback(HalfTurnSeconds, () => _frontFace.Active = false)
        .Insert(HalfTurnSeconds, Turn(0, 1).Ease(Ease.OutBack))
        .Unscaled().Of(this);

    /// <summary>Grants the day's gifts, and lets them fly from the card to their counters.</summary>
    public virtual void StartCollectibleAnimation()
    {
        var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.DailyRewardWelcomeBack);
        _currentGiftDatas.ForEach(gift => GiftManager.QueueGiftData(gift, payload));
        CollectibleAnimationManager.Instance.StartScheduledAt(_giftContainer.WorldPosition);
        CollectibleAnimationManager.Instance.StartToAnimate();
        _dailyLoginController.Complete();
    }

    private Tween Turn(float from, float to) => Tween.To(from, to, HalfTurnSeconds, width => _cardContainer.Scale = new(width, 1, 1));
}

/// <summary>The card of the last day, with a gift box on it.</summary>
public sealed class DailyLoginGiftCardController(Vector2 size) : DailyLoginCardController(size, "icons/gift");
