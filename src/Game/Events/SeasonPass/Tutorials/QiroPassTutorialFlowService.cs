using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.SeasonPass.Tutorials;

/// <summary>Keeps the flags of the pass's tutorial with those that travel to the backend.</summary>
public sealed class QiroPassTutorialFlowService(TutorialsDataModel tutorials) : TutorialFlowService
{
    public override string[] GetTutorialIdList() => [TutorialIdMap.QiroPassFtueStep1, TutorialIdMap.QiroPassFtueStep2, TutorialIdMap.QiroPassFtueStep3];

    public override bool IsTutorialActive(string tutorialId) => !tutorials.IsSeenFtue(tutorialId);

    public override void SaveTutorialAsShown(string tutorialId)
    {
        tutorials.SetFtueState(tutorialId, true);
        tutorials.SetMetaData(tutorialId, "is_feature_unlocked", true);
    }
}

[RootInstaller]
public sealed class QiroPassTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<QiroPassTutorialFlowService>();
        bind.Single<TutorialFlowController<QiroPassTutorialFlowService>>();
        bind.Single<QiroPassTutorialFlowController>().AsInterfaces();
    }
}
