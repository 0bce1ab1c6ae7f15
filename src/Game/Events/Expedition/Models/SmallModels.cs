/*
 * Holds small pieces of run state that other classes write and read: granted reward ids, the
 * progress bar with the user, and the chapter chosen for a teleport. None of these models checks
 * what it is given or calls another model of the run. Of the three, only the reward ids are reset
 * through UpdateWithEnterProxy.
 */
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>What features inside the expedition have granted during the run.</summary>
public interface IExpeditionChildFeatureModel
{
    /// <summary>Reward ids.</summary>
    List<string> RewardsFromChildFeatures { get; }

    /// <summary>
    /// Adds to what is already there; null adds nothing.
    /// </summary>
    void UpdateRewardsFromChildFeature(IReadOnlyCollection<string>? rewardIds);
}

public sealed class ExpeditionChildFeatureModel : IExpeditionChildFeatureModel, IUpdatableFromEnterProxy
{
    public List<string> RewardsFromChildFeatures { get; private set; } = [];

    /// <summary>
    /// Puts a new list in place instead of clearing the old one, so a list handed out before keeps
    /// its contents but gets no further ids.
    /// </summary>
    public void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData) => RewardsFromChildFeatures = [];

    /// <summary>
    /// Ids are appended as they come, so one granted twice is listed twice.
    /// </summary>
    public void UpdateRewardsFromChildFeature(IReadOnlyCollection<string>? rewardIds) => RewardsFromChildFeatures.AddRange(rewardIds ?? []);
}

/// <summary>Names outside the expedition by which a run is known.</summary>
public interface IExpeditionExternalModel
{
    /// <summary>
    /// Null until a state answer has been applied; the network manager then uses it to look up the
    /// progress bar.
    /// </summary>
    string? ProgressBarId { get; }

    string? UserID { get; }

    void UpdateProgressBarId(string? progressBarId);
}

public sealed class ExpeditionExternalModel(IUserInfo userInfo) : IExpeditionExternalModel
{
    public string? ProgressBarId { get; private set; }

    /// <summary>
    /// Read from the user info at each call, so a changed user id shows at once.
    /// </summary>
    public string? UserID => userInfo.UserId;

    public void UpdateProgressBarId(string? progressBarId) => ProgressBarId = progressBarId;
}

/// <summary>The chapter to which the player wants to go.</summary>
public interface INonLinearTeleportModel
{
    string? SelectedChapterId { get; }

    void SetSelectedChapterId(string? chapterId);

    void ResetSelectedChapterId();
}

public sealed class NonLinearTeleportModel : INonLinearTeleportModel
{
    public string? SelectedChapterId { get; private set; }

    public void SetSelectedChapterId(string? chapterId) => SelectedChapterId = chapterId;

    public void ResetSelectedChapterId() => SelectedChapterId = null;
}
