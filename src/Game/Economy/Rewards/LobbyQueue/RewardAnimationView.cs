/*
 * Animates one reward icon from its start to its landing. The factory injects the timings,
 * Initialize sets what the icon carries, and StartAnimation builds a sequence out of the
 * overridable steps Move, AddEffects and Shrink. When the sequence completes, Land runs Arrive and
 * raises OnRecycleEndEvent, by which the icon goes back to its pool. Subclasses vary the steps and
 * times.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>Where a flight begins and ends, in the world, and the size of the area that it starts from.</summary>
public readonly record struct RewardAnimationSpawnInfo(Vector3 screenPositionStart, Vector3 screenPositionEnd, Vector2 targetWorldSize);

/// <summary>What one icon carries.</summary>
public sealed record RewardAnimationViewArguments(
    string DisplayText, RewardAnimationSpawnInfo RewardAnimationSpawnInfo, Action? OnRewardAnimationComplete, IRewardType RewardType);

/// <summary>A reward's icon, which jumps out near its start and flies to what it feeds. A level that begins lands it at once.</summary>
public class RewardAnimationView : Element
{
    private const float OwnSize = 160;
    private const float MoveStart = 0.02f;

    private Sequence? _sequence;

    public RewardAnimationView(string? art) : base("Reward icon")
    {
        (Size, Icon.Art) = (new(OwnSize), art);
        Content = [Icon, AmountText];
    }

    /// <summary>It has landed, and can be used again.</summary>
    public event Action<RewardAnimationView>? OnRecycleEndEvent;

    public RewardAnimationViewArguments Arguments { get; private set; } = null!;

    public Picture Icon { get; } = new(name: "Icon") { Inset = default, KeepShape = true, Shadow = 8 };

    public Label AmountText { get; } = new("", "Amount") { Anchor = Side.Bottom, Size = new(260, 64), Style = Lettering.Edged(52) with { TightUnits = true } };

    protected static CollectibleAnimationOptions Options => CollectibleAnimationOptions.Shipped;

    /// <summary>
    /// Null until Construct has run, so a constructor must not read the times.
    /// </summary>
    protected ILobbyAnimationConfigService Timings { get; private set; } = null!;

    protected virtual float Duration => Timings.GetDefaultRewardAnimationConfig().animationDuration;

    protected virtual float SecondsToNextIcon => Timings.GetDefaultRewardAnimationConfig().delayBetweenSameRewardTypes;

    /// <summary>
    /// A share of the flight's scale, not a size of its own: with a FlightScale of 0.8, a LastScale
    /// of 0.5 ends at 0.4.
    /// </summary>
    protected virtual float LastScale => Options.LastScale;

    /// <summary>As wide as the area that it starts from.</summary>
    protected virtual float FlightScale => Arguments.RewardAnimationSpawnInfo.targetWorldSize.X / OwnSize;

    [Inject]
    public void Construct(ILobbyAnimationConfigService timings) => Timings = timings;

    /// <summary>
    /// Undoes what the last flight left on a pooled icon: the shrunken scale and, for some kinds,
    /// the hidden text. Overrides call this first and then change the result.
    /// </summary>
    public virtual void Initialize(RewardAnimationViewArguments arguments)
    {
        (Arguments, Scale) = (arguments, Vector3.One);
        (AmountText.Active, AmountText.Text) = (true, $"x{arguments.DisplayText}");
    }

    public virtual void CloseAmountText() => AmountText.Active = false;

    /// <summary>Ends when it has landed.</summary>
    public virtual Task StartAnimation()
    {
        var (place, scale) = (Arguments.RewardAnimationSpawnInfo, FlightScale);
        // The two scatters are drawn apart, and the horizontal one counts 1.5 times. Z is 0 at
        // both ends, so the flight stays in one plane.
        var from = place.screenPositionStart with { Z = 0 } + new Vector3(1.5f * Scatter(), Scatter(), 0);
        _sequence?.Kill();
        (WorldPosition, Scale) = (from, new(Options.StartAnimationWithScale0 ? 0 : scale));
        var flight = _sequence = new Sequence()
            .Append(this.ScaleTo(scale, Options.ScaleDuration).Ease(Ease.OutBack))
            .Insert(MoveStart, Move(from, place.screenPositionEnd with { Z = 0 }).Ease(Options.AnimationCurve));
        AddEffects(flight);
        // Comes after the move is in the sequence, since an override reads the flight's Duration
        // to place its end.
        Shrink(flight, scale * LastScale);

        // Removing first keeps a single subscription if the icon is started again before it has
        // landed.
        EventManager.LevelInitializeEvent -= LandNow;
        EventManager.LevelInitializeEvent += LandNow;
        return flight.OnComplete(Land).Unscaled().Of(this).Finished();
    }

    public void StartAnimationNotAwaitable() => StartAnimation().Forget(ErrorTags.Rewards);

    public Task GetDelayBetweenSameRewardTypes() => Wait.UnscaledSeconds(SecondsToNextIcon);

    protected virtual Tween Move(Vector3 from, Vector3 to) => this.MoveToWorld(to, Duration);

    protected virtual void AddEffects(Sequence flight) => flight.InsertCallback(MoveStart, () => SoundManager.Instance?.PlaySoundFx(SoundFxType.LotusAppear));

    /// <summary>
    /// With a Duration of 1 it runs from 0.5 to 1.0, just before the move ends at 1.02.
    /// </summary>
    protected virtual void Shrink(Sequence flight, float scale) => flight.Insert(Duration / 2, this.ScaleTo(scale, Duration / 2));

    /// <summary>Only the kinds with a pending amount run the arguments' action here.</summary>
    protected virtual void Arrive() => EventManager.InvokeCollectibleArrived();

    /// <summary>
    /// The event is static and would otherwise keep a destroyed icon alive and call it.
    /// </summary>
    protected override void OnDestroyed()
    {
        EventManager.LevelInitializeEvent -= LandNow;
        base.OnDestroyed();
    }

    private static float Scatter() => float.Lerp(Options.MinPositionDistance, Options.MaxPositionDistance, Dice.Apart.NextSingle());

    /// <summary>
    /// Completes the sequence instead of killing it, so that Land still runs.
    /// </summary>
    private void LandNow(LevelEntranceDetails details) => _sequence?.Complete();

    private void Land()
    {
        EventManager.LevelInitializeEvent -= LandNow;
        // Goes before the recycling, after which another reward may replace the Arguments that an
        // override reads here.
        Arrive();
        OnRecycleEndEvent?.Invoke(this);
    }
}
