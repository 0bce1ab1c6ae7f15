using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>What the player has been taught, in all expeditions together.</summary>
public interface IExpeditionTutorialDataModel
{
    /// <summary>The highest one that is done.</summary>
    FtueStep LastCompletedStep { get; }

    /// <summary>What the player was when the lessons began.</summary>
    FtueUserType InitialFtueUserType { get; }

    bool IsInfoPopupShown { get; }

    bool IsSeenFtue();

    void MarkStepCompleted(FtueStep step);

    void SetInitialFtueUserType(FtueUserType userType);

    void MarkFtueSeen();

    void ResetTutorialData();

    bool IsStepCompleted(FtueStep step);

    void MarkInfoPopupShown();
}

public sealed class ExpeditionTutorialDataModel(TutorialsDataModel dataModel) : IExpeditionTutorialDataModel
{
    private const string FeatureName = "Expedition";
    private const string InfoPopupShownKey = "InfoPopupShown";
    private const string OOEC = "OOEC";

    private static readonly FtueUserType[] UserTypes = [FtueUserType.FtueNotStarted];

    public FtueStep LastCompletedStep => Enum.GetValues<FtueStep>().Where(IsStepCompleted).LastOrDefault();

    public FtueUserType InitialFtueUserType => Array.Find(UserTypes, type => Read($"{type}"));

    public bool IsInfoPopupShown => Read(InfoPopupShownKey);

    public bool IsOutOfCurrencyStepCompleted => Read(OOEC);

    public bool IsSeenFtue() => dataModel.IsSeenFtue(FeatureName);

    public void MarkStepCompleted(FtueStep step) => Mark($"{step}");

    public void SetInitialFtueUserType(FtueUserType userType) => Mark($"{userType}");

    public void MarkFtueSeen() => dataModel.SetFtueState(FeatureName, true);

    public void ResetTutorialData() => dataModel.ResetTutorialData(FeatureName);

    public bool IsStepCompleted(FtueStep step) => Read($"{step}");

    public void MarkInfoPopupShown() => Mark(InfoPopupShownKey);

    private bool Read(string key) => dataModel.GetMetaData(FeatureName, key, false);

    private void Mark(string key) => dataModel.SetMetaData(FeatureName, key, true);
}

/// <summary>How far the player has come with the lessons.</summary>
public interface IExpeditionFtueProgressionStateManager
{
    FtueStep LastCompletedStep { get; }

    bool HasStartedFtue { get; }

    void MarkStepCompleted(FtueStep step);

    bool IsStepCompleted(FtueStep step);
}

public sealed class ExpeditionFtueProgressionStateManager(IExpeditionTutorialDataModel dataModel) : IExpeditionFtueProgressionStateManager
{
    public FtueStep LastCompletedStep => dataModel.LastCompletedStep;

    public bool HasStartedFtue => LastCompletedStep != FtueStep.None;

    public void MarkStepCompleted(FtueStep step) => dataModel.MarkStepCompleted(step);

    public bool IsStepCompleted(FtueStep step) => dataModel.IsStepCompleted(step);
}
