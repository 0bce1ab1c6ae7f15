/*
 * Copies the four expert level flags between the balance model and a record of the player's state.
 * SerializeInternal fills a new record from the model, and Deserialize writes a record back into
 * it.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>The record of the domain "expertLevels".</summary>
public sealed class ExpertLevelsStateData : State
{
    /// <summary>
    /// Each flag has to appear here, in SerializeInternal and in Deserialize; one left out of
    /// either copy would be lost on that way without an error.
    /// </summary>
    public bool IsFallbackTriggered;
    public bool WasExpertWhenAttempted;
    public bool WasFallbackAnimationPlayed;
    public bool WasPreviousLevelFallback;
}

/// <summary>Carries how far the player is with the present expert level.</summary>
public sealed class ExpertLevelsStateService(ILogger logger) : StateServiceBase<ExpertLevelsStateData>(logger, typeof(ExpertLevelsBalanceDataModel))
{
    public override string Domain => "expertLevels";

    public override bool IsMigratedFromLegacy => false;

    protected override ExpertLevelsStateData SerializeInternal(IDataModelProvider provider)
    {
        var model = provider.Get<ExpertLevelsBalanceDataModel>();
        return new()
        {
            IsFallbackTriggered = model.IsFallbackTriggered,
            WasExpertWhenAttempted = model.WasExpertWhenAttempted,
            WasFallbackAnimationPlayed = model.WasFallbackAnimationPlayed,
            WasPreviousLevelFallback = model.WasPreviousLevelFallback,
        };
    }

    protected override void Deserialize(ExpertLevelsStateData record, IDataModelProvider provider)
    {
        // Changes the provider's model in place and bypasses the setters of
        // ExpertLevelsBalanceData, so their Save call doesn't run here.
        var model = provider.Get<ExpertLevelsBalanceDataModel>();
        model.IsFallbackTriggered = record.IsFallbackTriggered;
        model.WasExpertWhenAttempted = record.WasExpertWhenAttempted;
        model.WasFallbackAnimationPlayed = record.WasFallbackAnimationPlayed;
        model.WasPreviousLevelFallback = record.WasPreviousLevelFallback;
    }
}
