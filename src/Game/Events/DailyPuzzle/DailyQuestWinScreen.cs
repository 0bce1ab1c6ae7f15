using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Engine.Text;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Leaving;
using Oravine.Game.Interface.Screens.Winning;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>
/// Celebrates a won day: its leaf of the calendar, the coins, and how near the month's next gifts are. It only shows; the
/// player has it all already. A tap brings in at once what is still to come.
/// </summary>
public sealed class DailyQuestWinScreen : Screen
{
    public const string Name = "DailyQuestWinScreen";

    private readonly WinRays _rays = new() { Size = new(3300), Offset = new(0, 320) };
    private readonly ConfettiRain _confetti = new();
    private readonly Headline _headline = new("", textSize: 84) { Size = new(980, 200), Dock = Side.Top, Offset = new(0, -330) };
    private readonly TmpPopInEffect _letters = new() { CurveScale = 0 };
    private readonly DailyQuestCard _card = new() { Dock = Side.Top, Offset = new(0, -600) };
    private readonly Label _coinText = new("+0") { Style = Lettering.OneLine(100, FontWeight.Black) };
    private readonly Plate _coins;
    private readonly WinScreenProgressVisualizer _milestone = new() { Dock = Side.Top, Offset = new(0, -1500) };
    private readonly Row _gifts = new(36, "Gifts") { Dock = Side.Top, Offset = new(0, -1440), Size = new(980, 270) };
    private readonly WinScreenClaimButtonWithRewarded _claim = new();
    private readonly BigButton _home;

    private DailyQuestScreenArguments _won = null!;
    private Tween? _turning;
    private bool _isLeaving;
    private int _shownCoins;

    private DailyQuestWinScreen()
    {
        _coins = new(new(Palette.Deep) { Radius = 72 }, "Coins")
        {
            Size = new(600, 180), Dock = Side.Top, Offset = new(0, -1200),
            Content = [new Row(40) { Inset = default, Content = [new Picture("icons/coin") { Size = new(158), MinSize = new(158) }, _coinText] }],
        };
        _letters.TextMesh = _headline.Label;
        _headline.Add(_letters);
        _home = new(Text.Of("CONTINUE"), OnHomeButtonDown) { Size = new(680, 224), Dock = Side.Top, Offset = new(0, -1862) };
        _claim.Button.At(Side.Top, 0, -2130);
        _claim.Claimed += OnClaimButtonDown;
    }

    private static WinScreenAnimations Times => WinScreenAnimations.Default;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _won = (DailyQuestScreenArguments)screenArguments!;
        _isLeaving = false;
        MusicManager.Instance?.StopGameMusic();
        ServiceLocator.Get<IAdsManager>()?.HideBanner();
        Prepare();
        ActivateAnimations();
    }

    /// <summary>Brings everything in at once.</summary>
    public void Hurry()
    {
        if (Sequence is { IsActive: true } && Sequence.Elapsed >= Times.HurryDelay)
            Sequence.Complete();
    }

    /// <summary>The video was watched: the coins are the player's before they are counted up.</summary>
    public void OnClaimButtonDown()
    {
        var more = _claim.Grant(_won.DailyQuestModel.giftData!.amount);
        Tween.To(_shownCoins, _shownCoins + more, Times.CurrencyCountDuration, ShowCoins).Ease(Ease.OutCubic).Unscaled().LinkTo(this);
    }

    // The first tap counts.
    public void OnHomeButtonDown()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        Interstitials.Leave(InterstitialAdTrigger.LevelWin, new ReturnToLobbyCommand(ButtonLocation.DailyBackToLobby).Execute);
    }

    protected override void OnClosing()
    {
        _claim.Deactivate();
        ServiceLocator.Get<IAdsManager>()?.ShowBanner();
        _confetti.Stop();
        _turning?.Kill();
    }

    private void Prepare()
    {
        _letters.Clear();
        _claim.Deactivate();
        foreach (var part in (Element[])[_headline, _coins, _milestone, _gifts, _home])
            (part.Alpha, part.CatchesTaps) = (0, false);
        _card.Prepare(_won.DailyQuestModel.GetDateTime());
        _milestone.Prepare((_won.CompletedDays - _won.Mission.StartPoint, _won.Mission.TargetPoint - _won.Mission.StartPoint));
        foreach (var gift in _gifts.Children.ToList())
            gift.Destroy();
        foreach (var gift in _won.Gifts)
            _gifts.Add(Picture(gift));
    }

    private void ActivateAnimations()
    {
        _confetti.Play();
        _turning = _rays.TurnBy(new(0, 0, 360), 90).Ease(Ease.Linear).Loops(-1).Unscaled();
        CanvasGroup.Alpha = 0;
        var at = Times.CongratsStartTime;
        Sequence!
            .Insert(0, CanvasGroup.FadeTo(1, 0.2f))
            .InsertCallback(at, () =>
            {
                SoundManager.Instance?.PlaySoundFx(SoundFxType.Win);
                _headline.PopIn();
                var day = _won.DailyQuestModel.GetDateTime();
                _letters.StartWithString($"{Text.Of("MONTH_DAY_COMPLETED", "{[MONTH]} {[DAY]}")}"
                    .Replace("{[MONTH]}", $"{Text.Of($"MONTH_{day.Month}")}").Replace("{[DAY]}", $"{day.Day}"));
            })
            .InsertCallback(at + 0.2f, () => _card.Activate(0.5f));

        at += Times.CurrencyStartTime + 0.5f;
        Sequence
            .InsertCallback(at, () =>
            {
                SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
                _coins.PopIn();
            })
            .Insert(at, Tween.To(0, _won.DailyQuestModel.giftData!.amount, Times.CurrencyCountDuration, ShowCoins).Ease(Ease.OutCubic));

        at += Times.CurrencyAnimationDuration;
        Sequence.InsertCallback(at, () => _milestone.PopIn());
        Sequence.Insert(at + 0.15f, _milestone.Fill(Times.GiftProgressDuration));
        at += 0.15f + Times.GiftProgressDuration;
        if (_won.Gifts.Count > 0)
        {
            Sequence.InsertCallback(at, _milestone.Shake);
            at += Times.ChestOpenDelay;
            Sequence.InsertCallback(at, _milestone.Open);
            at += 0.4f;
            Sequence.Insert(at, _milestone.FadeTo(0, 0.2f));
            Sequence.InsertCallback(at + 0.1f, () => _gifts.PopIn());
            at += 0.6f;
        }

        Sequence.InsertCallback(at, () =>
        {
            _home.CatchesTaps = true;
            _home.PopIn();
        });
        Sequence.InsertCallback(at + 0.2f, () => _claim.Activate("DAILY_CLAIM_X3"));
    }

    private void ShowCoins(int coins)
    {
        _shownCoins = coins;
        _coinText.Text = $"+{coins:N0}";
    }

    private static Plate Picture(GiftData gift) => new(new(Palette.Deep) { Radius = 56 }, "Gift")
    {
        Size = new(220, 260), MinSize = new(220, 260),
        Content =
        [
            new Picture(GiftLook.IconOf(gift)) { Size = new(160), Dock = Side.Top, Offset = new(0, -18), Shadow = 8 },
            new Label(GiftLook.AmountOf(gift)) { Dock = Side.Bottom, Offset = new(0, 14), Size = new(200, 64), Style = Lettering.OneLine(50, FontWeight.Black) },
        ],
    };

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var screen = new DailyQuestWinScreen();
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, Content = [new WinGlow { Offset = new(0, 458) }, screen._rays] },
                screen._confetti, screen._headline, screen._card, screen._coins, screen._milestone, screen._gifts, screen._home, screen._claim.Button, screen,
            ],
        };
    }
}
