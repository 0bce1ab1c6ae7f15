using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Views;

/// <summary>Says which round of an event this is, from the second one on.</summary>
public sealed class MergeChainEventIterationView(Label? iterationText) : Component
{
    public void Initialize(string eventId, bool showRoundBadge)
    {
        var iteration = MiniGameUtils.GetIteration(eventId);
        Owner.Active = showRoundBadge && iteration > 1;
        SetIterationText(iteration);
    }

    public void SetIterationText(int iteration) => iterationText?.Text = $"{iteration}";
}
