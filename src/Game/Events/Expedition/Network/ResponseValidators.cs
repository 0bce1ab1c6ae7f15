/*
 * Decides whether an answer may be used, before the network manager reports success. Each
 * validator hands its conditions, with a message for each, to a ValidationBuilder and takes the
 * verdict from Conclude. The state validator looks at what the info model relies on when it loads
 * a chapter, while the progress validator only asks whether something was completed.
 */
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Network;

/// <summary>Tells whether a chapter is fit to be played.</summary>
public sealed class NonLinearExpeditionStateResponseDataValidator(IExpeditionLogger logger)
    : ExpeditionResponseValidator<NonLinearExpeditionStateResponseDataValidator>(logger)
{
    /// <summary>
    /// Besides missing data it checks that the ids agree. The current chapter must be listed, as
    /// the info model takes its index and asset key from that entry, and the fallback id must name
    /// an interaction of the chapter, as it may become the player's position.
    /// </summary>
    public bool IsValid(NonLinearExpeditionStateResponseData? responseData)
    {
        // Handled apart from the chain, whose conditions all read from the answer.
        if (responseData is not { } data)
        {
            AddErrorLog("Response data is null after parsing");
            return false;
        }

        // Null tests stand before the conditions that read the same value, so keep that order when
        // adding one. Conditions are lambdas and read nothing while the chain is being built, but
        // messages are built at once; that is why the one naming the chapter uses ?. on a chapter
        // that may still be null.
        ValidationBuilder.Start()
            .ValidateThat(() => !string.IsNullOrEmpty(data.FallbackCurrentInteractionId), "FallbackCurrentInteractionId Bad current interaction id")
            .ValidateThat(() => data.CurrentChapterInfo != null, "CurrentChapterInfo is null")
            .ValidateThat(() => !string.IsNullOrEmpty(data.CurrentChapterInfo!.Id), "Bad current chapter id")
            .ValidateThat(() => data.ChaptersInfo!.TrueForAll(chapter => chapter.ChapterUIOptions != null), "Bad current chapter UIOptions key")
            .ValidateThat(() => data.ChaptersInfo!.Exists(chapter => chapter.ChapterId == data.CurrentChapterInfo!.Id), "Bad current chapter asset key")
            .ValidateThat(() => data.CurrentChapterInfo!.InteractionsInfo.Count > 0, "InteractionsInfo is empty")
            .ValidateThat(() => ValidateInteractionsInfo(data), "ValidateInteractionsInfo validation is not passed")
            .ValidateThat(
                () => data.CurrentChapterInfo!.InteractionsInfo.Exists(interaction => interaction.InteractionId == data.FallbackCurrentInteractionId),
                $"There is not interaction for the current interaction {data.CurrentChapterInfo?.Id}")
            .ValidateThat(() => data.CurrentChapterInfo!.StagesInfo.Count > 0, "StagesInfo is empty");
        return Conclude();
    }

    /// <summary>Each has an id, and none comes twice.</summary>
    public bool ValidateInteractionsInfo(NonLinearExpeditionStateResponseData responseData)
    {
        // Missing ids are looked for first, so that two of them are reported as missing and not as
        // duplicates.
        if (responseData.CurrentChapterInfo!.InteractionsInfo.Exists(interaction => string.IsNullOrEmpty(interaction.InteractionId)))
        {
            AddErrorLog("An interaction has no id");
            return false;
        }

        // Add returns false for an id already in the set, so Find stops at the first repetition:
        // for a, b, a it returns the third entry. Finding none means that all ids differ.
        HashSet<string?> known = [];
        if (responseData.CurrentChapterInfo!.InteractionsInfo.Find(interaction => !known.Add(interaction.InteractionId)) is not { } repeated)
            return true;
        AddErrorLog($"Duplicated interactions - {repeated.InteractionId}");
        return false;
    }
}

/// <summary>Tells whether an interaction was accepted.</summary>
public sealed class NonLinearExpeditionProgressResponseDataValidator(IExpeditionLogger logger)
    : ExpeditionResponseValidator<NonLinearExpeditionProgressResponseDataValidator>(logger)
{
    /// <summary>
    /// An answer without completed ids is a refusal, whether the list is null or empty. A true
    /// result therefore promises at least one id to go on with.
    /// </summary>
    public bool IsValid(NonLinearExpeditionProgressResponseData? responseData, INonLinearExpeditionInfoModel expeditionModel)
    {
        ValidationBuilder.Start()
            .ValidateThat(() => responseData != null, "Response data is null after parsing")
            .ValidateThat(
                () => responseData!.CompletedInteractions != null,
                "CompletedInteractions is null, there should be completed interaction after interaction request")
            .ValidateThat(
                () => responseData!.CompletedInteractions!.Count > 0,
                "CompletedInteractions is empty, there should be completed interaction after interaction request");
        return Conclude();
    }
}
