using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards.Typed;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>The icon of something that is counted.</summary>
public class AmountRewardAnimationView(string? art) : RewardAnimationView(art);

/// <summary>Takes its picture from the reward; it has one for three of the boosters.</summary>
public sealed class BoosterRewardAnimationView() : AmountRewardAnimationView(null)
{
    public override void Initialize(RewardAnimationViewArguments arguments)
    {
        base.Initialize(arguments);
        Icon.Art = arguments.RewardType.GetRewardType() switch
        {
            RewardType.BoosterPropeller => ArtOf(BoosterType.Propeller),
            RewardType.BoosterClaw => ArtOf(BoosterType.Claw),
            RewardType.BoosterMerger => ArtOf(BoosterType.Merger),
            _ => null,
        };
        Icon.Active = Icon.Art != null;
    }

    internal static string ArtOf(BoosterType booster) => GiftLook.IconOf(new(1, (int)booster, GiftType.Booster));
}

/// <summary>A spinning coin. The counter shows its share when it lands.</summary>
public sealed class CoinRewardAnimationView() : AmountRewardAnimationView("icons/coin")
{
    protected override float Duration => Timings.GetCoinLobbyAnimationConfig().FinalAnimationDuration;

    protected override float SecondsToNextIcon => Timings.GetCoinLobbyAnimationConfig().FinalDelayBetweenSameRewardTypes;

    // The coins are heard and counted as a whole, not one by one.
    protected override void AddEffects(Sequence flight)
    {
        CloseAmountText();
        var (phase, speed) = (Dice.Apart.NextSingle() * MathF.PI, float.Lerp(4.8f, 8.2f, Dice.Apart.NextSingle()));
        flight.Insert(0, Tween.To(phase, phase + speed * Duration, Duration, Spin).Ease(Ease.Linear));
    }

    protected override void Arrive()
    {
        Arguments.OnRewardAnimationComplete?.Invoke();
        EventManager.InvokeCoinArrived();
    }

    private void Spin(float angle) => Icon.Scale = new(float.Lerp(0.3f, 1, MathF.Abs(MathF.Cos(angle))), 1, 1);
}

/// <summary>Lotus flies in a bow.</summary>
public sealed class LotusRewardAnimationView() : AmountRewardAnimationView("icons/lotus")
{
    protected override float Duration => Timings.GetLotusLobbyAnimationConfig().animationDuration;

    protected override float SecondsToNextIcon => Timings.GetLotusLobbyAnimationConfig().delayBetweenSameRewardTypes;

    protected override float LastScale => Options.LotusLastScale;

    public override Task StartAnimation()
    {
        CloseAmountText();
        return base.StartAnimation();
    }

    protected override Tween Move(Vector3 from, Vector3 to) => this.MoveAlong([(from + to) / 2 + new Vector3(Options.CurveXPosition, 0, 0), to], Duration);

    protected override void Arrive()
    {
        Arguments.OnRewardAnimationComplete?.Invoke();
        EventManager.InvokeLotusArrived();
    }
}

/// <summary>The icon of a stretch of time. It shrinks for most of its way.</summary>
public class TimeBasedRewardAnimationView(string art) : RewardAnimationView(art)
{
    protected override float Duration => Options.MoveDuration;

    protected override void Shrink(Sequence flight, float scale) => flight.Insert(0.3f, this.ScaleTo(scale, MathF.Max(0, flight.Duration - 0.35f)));
}

/// <summary>Time without a limit on lives, which begins when it lands.</summary>
public sealed class LimitlessLifeAmountRewardAnimationView() : TimeBasedRewardAnimationView("icons/life-infinite")
{
    protected override float FlightScale => 1;

    public override void Initialize(RewardAnimationViewArguments arguments)
    {
        base.Initialize(arguments);
        AmountText.Text = arguments.DisplayText;
    }

    protected override void Arrive()
    {
        Arguments.OnRewardAnimationComplete?.Invoke();
        EventManager.InvokeHeartArrived();
    }
}
