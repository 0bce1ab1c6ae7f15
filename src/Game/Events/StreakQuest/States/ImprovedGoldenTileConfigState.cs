/*
 * Converts the player's current calendar quest to a state record and back. SerializeInternal
 * gathers the record from two models: the quest's id from the sticky configuration, the window,
 * segment and step from the quest model. Deserialize writes the same values back into both, so a
 * field added on one side needs its counterpart on the other.
 */
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.StreakQuest.States;

/// <summary>Carries which streak quest the player is in, and at which step.</summary>
public sealed class ImprovedGoldenTileConfigState(ILogger logger)
    : StateServiceBase<ImprovedGoldenTileConfigStateData>(logger, typeof(ImprovedCalendricGoldenTileDataModel), typeof(StickyConfigurationDataModel))
{
    public override string Domain => "legacyLiveopsImprovedGoldenTileConfig";

    public override bool IsMigratedFromLegacy => true;

    protected override ImprovedGoldenTileConfigStateData SerializeInternal(IDataModelProvider provider)
    {
        var quest = provider.Get<ImprovedCalendricGoldenTileDataModel>();
        // May be null between quests. The record then still gets a step, with IsAssigned false,
        // target 0, no chest and no gifts, and Deserialize turns that back into null.
        var step = quest.activeStep;
        return new()
        {
            GaeId = provider.Get<StickyConfigurationDataModel>().ActivatedSections.ImprovedGae.Id,
            StartTimeStamp = quest.startTimeStamp,
            EndTimeStamp = quest.endTimeStamp,
            Segment = quest.segment,
            ActiveStep = new()
            {
                IsAssigned = step != null,
                TargetGoldenTileCount = step?.targetGoldenTileCount ?? 0,
                ChestType = step?.chestType ?? ChestType.None,
                Gifts = GiftDataStateData.FromGiftDataList(step?.gifts ?? []),
                Rewards = step?.Rewards is { } rewards ? new([.. rewards.Rewards]) : null,
                ActiveStepChangeCounter = quest.activeStepChangeCounter,
            },
        };
    }

    protected override void Deserialize(ImprovedGoldenTileConfigStateData record, IDataModelProvider provider)
    {
        // A missing id or segment is stored as an empty string, so the models don't receive null
        // from the record.
        provider.Get<StickyConfigurationDataModel>().ActivatedSections.ImprovedGae.Id = record.GaeId ?? "";
        var quest = provider.Get<ImprovedCalendricGoldenTileDataModel>();
        quest.startTimeStamp = record.StartTimeStamp;
        quest.endTimeStamp = record.EndTimeStamp;
        quest.segment = record.Segment ?? "";
        // IsAssigned decides, not the other values: a step with target 0 is restored if it is
        // assigned. The change counter is not copied back from the record.
        quest.SetActiveStep(Required(record.ActiveStep).IsAssigned ? ToStep(record.ActiveStep) : null);
    }

    /// <summary>
    /// Gifts must be present, if only as an empty list, while Rewards may be null.
    /// </summary>
    private static ImprovedGoldenTileQuestStep ToStep(ImprovedGoldenTileStepData step) => new()
    {
        targetGoldenTileCount = step.TargetGoldenTileCount,
        chestType = step.ChestType,
        gifts = GiftDataStateData.ToGiftDataList(Required(step.Gifts)),
        Rewards = step.Rewards,
    };
}
