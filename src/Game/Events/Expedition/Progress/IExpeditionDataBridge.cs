using Oravine.Game.Events.Expedition.Network;

namespace Oravine.Game.Events.Expedition.Progress;

/// <summary>Answers the requests of a run from what this device knows.</summary>
public interface IExpeditionDataBridge
{
    /// <summary>What was completed since the last answer. The arguments change nothing.</summary>
    Task<NonLinearExpeditionProgressResponseData> GetAfterInteractionProgress(string interactionID, string chapterId);

    Task<NonLinearExpeditionStateResponseData> GetResponseDataState();
}
