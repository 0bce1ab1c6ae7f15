using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>The switches and numbers of the expedition, as the configuration has them now.</summary>
public interface IExpeditionConfigService
{
    /// <summary>Offers currency by itself when the next interaction costs too much.</summary>
    bool ShowOutOfEcPopupForNextInteraction { get; }

    /// <summary>Leads the player to a source of the missing currency on the map.</summary>
    bool ShowPathForEcWhenAvailable { get; }

    int ExpeditionChapterFetchRetryCount { get; }

    int ExpeditionChapterFetchTimeoutMs { get; }

    /// <summary>Where a new player begins.</summary>
    string DefaultInteractionId { get; }

    int FtuePriority { get; }

    int IntroStepDelaySeconds { get; }

    /// <summary>Items vanish when they are done.</summary>
    bool RemovePassedState { get; }

    bool ComingSoonChapterDisabled { get; }

    bool DisableGlow { get; }
}

public sealed class ExpeditionConfigService(IConfigDefaultsService configDefaults) : IExpeditionConfigService
{
    public bool ShowOutOfEcPopupForNextInteraction => configDefaults.GetToggle("support_ooc_for_next_interaction", false);

    public bool ShowPathForEcWhenAvailable => configDefaults.GetToggle("expedition_show_path_for_ec_when_available", false);

    public int ExpeditionChapterFetchRetryCount => configDefaults.GetClientDefault("expedition_chapter_fetch_retries", 3);

    public int ExpeditionChapterFetchTimeoutMs => configDefaults.GetClientDefault("expedition_chapter_fetch_timeout_ms", 3000);

    public string DefaultInteractionId => configDefaults.GetClientDefault("expedition_default_interaction_id", "c1_s1_r1_i1_d1");

    // The backend's configurations spell it this way.
    public int FtuePriority => configDefaults.GetClientDefault("expediiton_ftue_priority", 12000);

    public int IntroStepDelaySeconds => configDefaults.GetClientDefault("intro_step_delay_seconds", 10);

    public bool RemovePassedState => configDefaults.GetToggle("expedition_remove_passed_state", false);

    public bool ComingSoonChapterDisabled => configDefaults.GetToggle("disable_expedition_coming_soon_chapter", false);

    public bool DisableGlow => configDefaults.GetToggle("disable_expedition_glow", false);
}
