/*
 * Builds the two marks of a lobby badge and the scenarios that move them, and hands both to the
 * components that a progress show drives. The marks start hidden; a scenario makes its mark
 * visible when its component runs it. Components and scenarios are put in Content beside the marks
 * they act on.
 */
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.LiveOps.Progress.Views;

/// <summary>The usual marks on a badge of the lobby: the points that fly in from the side, and the number of prizes that wait.</summary>
public sealed class GenericProgressBadgeMarks : Element
{
    public GenericProgressBadgeMarks() : base("Progress marks")
    {
        Inset = default;
        var gained = new LocalizedText(Text.Of("TRACK_POINTS_GAINED"), "Gained") { Size = new(200, 70), Style = Lettering.Edged(60), Active = false };
        var arrival = new Scenario { { _ => Fly(gained), false } };
        var rewards = new Badge("") { Name = "Waiting rewards", Anchor = Side.TopRight, Offset = new(-20, -18), Active = false };
        var (appear, rest, leave) = (new Scenario { _ => Show(rewards), { _ => rewards.PopIn(), false } }, new Scenario { _ => Show(rewards) }, new Scenario { _ => { rewards.Active = false; } });
        // The reward component takes its scenarios in the order idle, out, in. With a single
        // scenario for arrival and one for appearing, any life count falls back to it.
        Content = [gained, rewards, Accumulation = new(gained, arrival), RewardIndication = new(rewards.Label, rest, leave, appear), arrival, appear, rest, leave];
    }

    public GenericProgressAccumulationComponent Accumulation { get; }

    public GenericProgressRewardIndicationComponent RewardIndication { get; }

    /// <summary>
    /// Resets alpha and scale too, so that nothing left from an earlier animation shows.
    /// </summary>
    private static void Show(Badge rewards) => (rewards.Active, rewards.Alpha, rewards.Scale) = (true, 1, Vector3.One);

    // The bar fills meanwhile.
    private Tween Fly(Element gained)
    {
        (gained.Offset, gained.Active) = (new(-190, 0), true);
        // Pops in for 0.15 s at 190 to the left, then slides to the centre in 0.2 s. Only then
        // does the callback hide it and let the icon jump.
        return new Sequence().Append(gained.PopIn(0.15f)).Append(gained.SlideTo(Vector2.Zero, 0.2f).Ease(Ease.InBack)).Callback(() =>
        {
            gained.Active = false;
            (Parent as EventBadge)?.Icon.Jump(0.25f, 0.35f);
            SoundManager.Instance?.PlaySoundFx(SoundFxType.LotusArrived);
        }).Of(gained);
    }
}
