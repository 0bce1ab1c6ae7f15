using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Collectibles;
using ChestType = Oravine.Game.Base.Common.ChestType;

namespace Oravine.Game.Play.Winning;

/// <summary>How far won levels have filled a chest.</summary>
public class WinScreenProgressVisualizerController : Element
{
    private readonly Text _title;
    private readonly Label _caption;
    private readonly ProgressBar _bar;
    private readonly ChestAnimationController _rewardAnim = new(210);
    private readonly ParticleSystem _progressParticle = Glitter(loops: false);
    private readonly PopInParticle _sunburstParticle = new(Glitter(loops: true)) { Content = [new Rays { Size = new(520) }] };
    private readonly ChestType _chestType;
    private (int Count, int Period) _progress;
    private float _animationTimeMultiplier = 1;
    private IWinScreen _winScreen = null!;

    /// <param name="title">What fills here.</param>
    public WinScreenProgressVisualizerController(ChestType chestType, Text title) : base($"{chestType}")
    {
        (_chestType, _title, Size) = (chestType, title, new(850, 208));
        var prize = new Slot("Prize") { Size = new(210), Content = [_sunburstParticle, _rewardAnim, new ParticleElement(_progressParticle)] };
        var panel = new RewardPanel(title, prize) { Inset = default };
        (_caption, _bar) = (panel.Title, panel.Bar);
        Add(panel);
    }

    public void Activate(IWinScreen winScreen)
    {
        _winScreen = winScreen;
        _progressParticle.Stop(clear: true);
    }

    /// <summary>Shows how it stood before the level; a chest that needs no levels does not exist.</summary>
    /// <param name="multiplier">Stretches the animation's times.</param>
    public void Prepare((int Count, int Period) progress, float multiplier)
    {
        (_progress, _animationTimeMultiplier, Active, Alpha) = (progress, multiplier, progress.Period > 0, 0);
        StopParticle();
        if (!Active)
            return;
        (_caption.Text, _bar.Value, _bar.Text) = (_title, (progress.Count - 1f) / progress.Period, $"{progress.Count - 1}/{progress.Period}");
        _rewardAnim.PlayCloseAnimation();
    }

    /// <summary>Fades in and fills by the won level.</summary>
    public Tween StartAnimation()
    {
        Tweens.Kill(this);
        var (sequence, pace) = (new Sequence().Unscaled().Of(this), _animationTimeMultiplier);
        if (!Active)
            return sequence;
        return sequence
            .InsertCallback(0, () => _sunburstParticle.PopIn(0.75f, 0.4f))
            .Insert(0, this.FadeTo(1, 0.7f * pace))
            .Insert(0.5f * pace, _bar.ProgressTo((float)_progress.Count / _progress.Period, 0.5f * pace).Ease(Ease.InOutCubic))
            .InsertCallback(0.5f * pace, () =>
            {
                _bar.Text = $"{_progress.Count}/{_progress.Period}";
                _rewardAnim.Shake();
            })
            .InsertCallback(0.65f * pace, () => _progressParticle.Play());
    }

    /// <summary>Forgets a chest that was about to open.</summary>
    public void Deactivate()
    {
        _sunburstParticle.Deactivate();
        Tweens.Kill(this);
    }

    public void StopParticle()
    {
        _progressParticle.Stop(clear: true);
        _sunburstParticle.Deactivate();
    }

    public void StartParticle()
    {
        _progressParticle.Play();
        _sunburstParticle.PopIn(0, 0.4f);
    }

    public bool IsProgressCompleted() => _progress.Period > 0 && _progress.Count == _progress.Period;

    /// <summary>Opens a full chest in front of everything.</summary>
    /// <param name="gifts">What is in it. The player has it already.</param>
    /// <param name="onCompleted">Called once, with whether a chest was opened: at once, or when the player comes back from it.</param>
    public void OpenChest(IReadOnlyList<GiftData> gifts, float delay, Action<bool>? onCompleted)
    {
        if (!IsProgressCompleted() || gifts.Count == 0)
        {
            onCompleted?.Invoke(false);
            return;
        }

        Tween.Call(delay, () =>
        {
            _winScreen.FadeOutScreen();
            CollectibleAnimationManager.Instance.collectibleChestManager.OpenChestClaimScreen(
                gifts, OnCompletedAfterChestOpen, _chestType, autoPlayCollectedCurrencies: false, shouldCollectableAnimPlay: false);
        }).Unscaled().Of(this);

        void OnCompletedAfterChestOpen()
        {
            _rewardAnim.PlayOpenAnimation();
            _caption.Text = Text.Of("CHEST_OPENED", "Chest opened!");
            onCompleted?.Invoke(true);
        }
    }

    private static ParticleSystem Glitter(bool loops) => new()
    {
        PlaysOnEnable = false, Loops = loops, Rate = loops ? 3 : 0, Bursts = loops ? [] : [new(0, 14)], Shape = new CircleShape(70), Life = (0.4f, 0.9f),
        StartSpeed = (60, 220), StartSize = (14, 32), StartColor = Palette.Yellow, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };
}

/// <summary>The box of the level chest.</summary>
public sealed class WinScreenProgressVisualizerControllerCoin() : WinScreenProgressVisualizerController(ChestType.CoinChest, Text.Of("LEVEL_CHEST"))
{
    private LevelChestClaim _chest = null!;

    [Inject]
    public void Inject(LevelChestClaim chest) => _chest = chest;

    /// <summary>Grants a full chest at once, and opens it after the delay.</summary>
    public void ClaimRewards(Action<bool>? onCompleted, float chestOpenDelay) => OpenChest(IsProgressCompleted() ? _chest.Claim() : [], chestOpenDelay, onCompleted);
}

/// <summary>The box of the content chest, which the win itself has granted.</summary>
public sealed class WinScreenProgressVisualizerControllerContent() : WinScreenProgressVisualizerController(ChestType.ContentChest, Text.Of("NEXT_CHEST"))
{
    public void ClaimRewards(Action<bool>? onCompleted, WinScreenArguments win) => OpenChest(win.ChestGifts, 0, onCompleted);
}
