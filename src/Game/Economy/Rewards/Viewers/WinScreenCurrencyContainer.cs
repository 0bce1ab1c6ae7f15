using Oravine.Game.Play.Winning;

namespace Oravine.Game.Economy.Rewards.Viewers;

/// <summary>So much of something was won: its icon, and a number that counts up. It grants nothing.</summary>
public sealed class WinScreenCurrencyContainer : CurrencyContainer
{
    private const float SparklesDelay = 0.2f;
    private const float SparklesSeconds = 0.4f;
    private const float MultiplySeconds = 0.6f;

    private static readonly Curve CoinAnimationCurve = Curve.Smooth((0, 1), (0.35f, 1.35f), (1, 1));

    private readonly Label _coinAmountText = new("+0") { Style = Lettering.On(Tone.Violet, 104) };
    private readonly Picture _coinImage;
    private readonly Slot _sparkles = new("Sparkles")
    {
        Active = false, Content = [Marks.Sparkle(-72, 52, 52), Marks.Sparkle(58, 66, 36), Marks.Sparkle(-60, -58, 32)],
    };

    private Tween? _multiplying;
    private Tween? _adding;
    private int _levelWinCoinReward;

    // Where the running count will end.
    private int _target;

    public WinScreenCurrencyContainer(string icon, string name) : base(name)
    {
        Size = new(410, 140);
        _coinImage = new(icon) { Size = new(128), MinSize = new(128), Content = [_sparkles] };
        Add(new Row(16) { Inset = default, Content = [_coinImage, _coinAmountText] });
    }

    /// <summary>What is shown now.</summary>
    public int CoinAmount { get; private set; }

    /// <summary>Hides it until there is something to show.</summary>
    public void Prepare()
    {
        Deactivate();
        Show(_target = 0);
    }

    public void Activate(int coinAmount)
    {
        Show(_target = _levelWinCoinReward = coinAmount);
        (_coinImage.Scale, Alpha) = (Vector3.One, 1);
        (_sparkles.Active, _sparkles.Scale) = (true, Vector3.Zero);
        _sparkles.ScaleTo(1, SparklesSeconds).Delay(SparklesDelay).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>From one number to another, as a part of what the screen plays.</summary>
    public Tween Count(int from, int to, float seconds)
    {
        _target = to;
        return Tween.To(from, to, seconds, Show).Ease(Ease.OutCubic);
    }

    /// <summary>The level's reward becomes so many times itself; what was added otherwise stays.</summary>
    public void MultiplyCoinAmount(int multiplier)
    {
        var final = _target = CoinAmount + (multiplier - 1) * _levelWinCoinReward;
        _multiplying?.Kill();
        _multiplying = Tween.To(0f, 1f, MultiplySeconds, time =>
        {
            _coinImage.Scale = new(CoinAnimationCurve.Evaluate(time));
            Show((int)Math.Round(double.Lerp(CoinAmount, final, time)));
        }).Ease(Ease.Linear).Unscaled().LinkTo(this);
    }

    public override void AddCoins(int coin)
    {
        _target += coin;
        Show(CoinAmount + coin);
    }

    public override void AddCoinsSequentially(int rewardedCoin, int step, float duration, Ease ease)
    {
        if (Alpha == 0)
            this.PopIn();

        // What came just before may still be counting.
        _adding?.Kill();
        var (from, to, stride) = (CoinAmount, _target += rewardedCoin, Math.Max(1, step));
        _adding = Tween.To(from, to, duration, amount => Show(amount == to ? to : amount - (amount - from) % stride)).Ease(ease).Unscaled().LinkTo(this);
    }

    public void Deactivate()
    {
        DeactivateParticles();
        _multiplying?.Kill();
        _adding?.Kill();
        Alpha = 0;
    }

    public void DeactivateParticles() => _sparkles.Active = false;

    private void Show(int amount)
    {
        CoinAmount = amount;
        _coinAmountText.Text = $"+{amount}";
    }
}
