using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Network;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>The same for chapters with forks. All maps keep the order in which their entries came.</summary>
public interface INonLinearExpeditionInfoModel : IExpeditionInfoModel
{
    List<INonLinearChapterInfo> ChaptersInfo { get; }

    OrderedDictionary<string, NonLinearInteractionData> UncompletedInteractions { get; }

    /// <summary>What the last answer has opened.</summary>
    List<string> NewAvailableInteractions { get; }

    /// <summary>All that is open, gates of stages included.</summary>
    OrderedDictionary<string, InteractionInfo> NextAvailableInteractions { get; }

    InteractionInfo? ChapterTeleportGateInteractionInfo { get; }

    /// <summary>What the last answer has completed.</summary>
    List<string> LastCompletedInteractions { get; }

    string? LastPassedInteractionId { get; }

    bool IsNextChapterAvailable { get; }

    /// <summary>Nothing is left but, at most, the gate to the next chapter.</summary>
    bool IsCurrentChapterFullyCompleted { get; }

    NonLinearInteractionData? GetInteractionDataById(string? interactionId);

    GenericRewardsData? GetInteractionRewardsById(string? interactionId);

    void SelectInteraction(string? selectedInteractionId);

    /// <summary>Takes on a chapter.</summary>
    void UpdateStateData(NonLinearExpeditionStateResponseData data);

    /// <summary>Goes on by what an interaction has completed.</summary>
    void UpdateWithProgressData(NonLinearExpeditionProgressResponseData data);

    void UpdateStageProgress(ProgressBarData? progressBarData);
}
