using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Rewards.DailyLogin;

/// <summary>The seven cards of the week: two rows of three, and the last day across both.</summary>
public sealed class DailyLoginController : Element
{
    private const float RevealSeconds = 0.7f;
    private const float Gap = 24;
    private const int Days = 7;

    private static readonly Vector2 CardSize = new(264, 300);

    private readonly List<DailyLoginCardController> _cards = [];
    private DailyLoginCardController? _rewardedCard;
    private DailyLoginPopUp _dailyLoginPopUp = null!;
    private Tween? _revealing;
    private int _currentTap;

    public DailyLoginController() : base("Days")
    {
        Size = MinSize = CardSize * 3 + new Vector2(2 * Gap);
        for (var index = 0; index < Days; index++)
        {
            var card = index < Days - 1 ? new DailyLoginCardController(CardSize) : new DailyLoginGiftCardController(CardSize with { X = Size.X });
            _cards.Add(card);
            Add(card.At(Side.TopLeft, index % 3 * (CardSize.X + Gap), -(index / 3) * (CardSize.Y + Gap)));
        }
    }

    public void Activate(int currentDay, DailyLoginPopUp dailyLoginPopUp)
    {
        (_dailyLoginPopUp, _currentTap, _rewardedCard) = (dailyLoginPopUp, 0, null);
        var giftsByDay = DailyLoginRewardData.GetGiftDataDictionary();
        foreach (var (index, card) in _cards.Index())
        {
            var (day, gifts) = (index + 1, giftsByDay.GetValueOrDefault(index + 1) ?? []);
            card.Active = gifts.Count > 0;
            card.Initialize(gifts, this, day);
            if (day == currentDay)
                (_rewardedCard = card).PrepareToOpen();
            else if (day < currentDay && gifts.Count == 1)
                card.SetOpened();
        }

        _revealing?.Kill();
        _revealing = new Sequence().InsertCallback(RevealSeconds, Tap).Unscaled().Of(this);
    }

    public void Tap()
    {
        _revealing?.Kill();
        switch (_currentTap++)
        {
            case 0:
                OpenAnimation();
                break;
            case 1:
                StartCollectibleAnimation();
                break;
        }
    }

    public void OpenAnimation() => _rewardedCard?.OpenAnimation();

    public void StartCollectibleAnimation()
    {
        if (_rewardedCard == null)
            Complete();
        else
            _rewardedCard.StartCollectibleAnimation();
    }

    /// <summary>Closes the pop-up, and tells whoever opened it.</summary>
    public void Complete()
    {
        _dailyLoginPopUp.OnCloseButtonDown();
        _dailyLoginPopUp.Complete();
    }
}
