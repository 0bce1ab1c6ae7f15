using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>The player's rank, on the badge's corner.</summary>
public sealed class TournamentRankComponent : Component
{
    public Badge Mark { get; } = new("", Palette.Blue) { Name = "Rank", Anchor = Side.TopLeft, Offset = new(14, -18), Active = false };

    public Task ShowIdleProgress(RankIdleComponentData data)
    {
        (Mark.Active, Mark.Text) = (true, $"{data.Rank}");
        return Task.CompletedTask;
    }

    public Task ShowProgress(RankUpdateComponentData data)
    {
        ShowIdleProgress(data);
        return Mark.PunchScale(new(0.4f), 0.4f, 4).Finished();
    }

    public Task HideRank(HideRankComponentData data)
    {
        Mark.Active = false;
        return Task.CompletedTask;
    }
}

/// <summary>New points, which fly into the badge's picture.</summary>
public sealed class TournamentAccumulationComponent(Picture target) : Component
{
    private static readonly Vector2 Start = new(190, 0);

    public Label Text { get; } = new(name: "Gained") { Size = new(200, 70), Style = Lettering.Edged(60), Active = false };

    public async Task ShowAccumulation(AccumulationComponentData data)
    {
        (Text.Text, Text.Offset, Text.Active) = ($"+{data.AccumulationPoints}", Start, true);
        await new Sequence().Append(Text.PopIn()).Interval(0.3f).Append(Text.SlideTo(Vector2.Zero, 0.25f).Ease(Ease.InBack)).Of(Text).Finished();
        if (IsDestroyed)
            return;
        Text.Active = false;
        target.PunchScale(new(0.25f), 0.35f, 4);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.LotusArrived);
    }
}

/// <summary>Tells a badge how the player stands, whenever that changes.</summary>
public sealed class TournamentStatusComponent(Action<LeaderboardUserStatus, bool> update) : Component
{
    public Task ShowStatusUpdate(TournamentStatusComponentData data)
    {
        update(data.Status, data.HasRoundEnded);
        return Task.CompletedTask;
    }
}

/// <summary>Plays steps on the parts of a badge. What it has no part for is left out.</summary>
public sealed class TournamentBadgeViewController(
    TournamentRankComponent? rankComponent = null, TournamentStatusComponent? statusComponent = null, TournamentAccumulationComponent? accumulationComponent = null)
{
    /// <summary>The parts of a step play together.</summary>
    public async Task ShowProgress(TournamentViewData? viewData, CancellationToken token)
    {
        foreach (var step in viewData?.Steps ?? [])
            await Task.WhenAll(step.Components.Select(Show)).WaitAsync(token);
    }

    private Task Show(BaseComponentData component) => component switch
    {
        HideRankComponentData hidden => rankComponent?.HideRank(hidden),
        RankUpdateComponentData update => rankComponent?.ShowProgress(update),
        RankIdleComponentData idle => rankComponent?.ShowIdleProgress(idle),
        AccumulationComponentData points => accumulationComponent?.ShowAccumulation(points),
        TournamentStatusComponentData status => statusComponent?.ShowStatusUpdate(status),
        _ => null,
    } ?? Task.CompletedTask;
}
