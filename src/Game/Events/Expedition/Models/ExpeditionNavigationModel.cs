using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>What the player looked for last.</summary>
public interface IExpeditionNavigationModel
{
    bool IsAnyFogActive { get; }

    /// <summary>One of <see cref="ExpeditionNavigationSources"/>.</summary>
    string LastLookupSource { get; }

    List<string> LastMatchedInteractions { get; }

    bool AnyLastMatchedInteractions { get; }

    void UpdateLookupResult(string source, List<string> matchedInteractions);

    void ResetLastLookupData();

    void ChangeFogActiveState(bool isAnyFogActive);
}

public sealed class ExpeditionNavigationModel : IExpeditionNavigationModel, IUpdatableFromEnterProxy
{
    public bool IsAnyFogActive { get; private set; }

    public string LastLookupSource { get; private set; } = "";

    public List<string> LastMatchedInteractions { get; private set; } = [];

    public bool AnyLastMatchedInteractions => LastMatchedInteractions.Count > 0;

    public void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData) => ResetLastLookupData();

    public void UpdateLookupResult(string source, List<string> matchedInteractions) =>
        (LastLookupSource, LastMatchedInteractions) = (source, matchedInteractions);

    public void ResetLastLookupData()
    {
        LastMatchedInteractions.Clear();
        LastLookupSource = "";
    }

    public void ChangeFogActiveState(bool isAnyFogActive) => IsAnyFogActive = isAnyFogActive;
}

/// <summary>The way to an interaction.</summary>
/// <param name="SpawnsRoute">From the target back to the first step.</param>
/// <param name="FirstAvailableInteractionId">What the player can do now.</param>
/// <param name="LastInteractionId">The target.</param>
public sealed record RouteToInteraction(List<IInteractionItemSpawnHolder> SpawnsRoute, string FirstAvailableInteractionId, string LastInteractionId);
