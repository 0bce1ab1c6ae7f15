/*
 * Registers the booster tutorial services as singles: the trigger and recovery services under
 * their interfaces, and both flow services under their own types, each with a
 * TutorialFlowController typed to it.
 */
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Play.Boosters.Tutorials;

[RootInstaller]
public sealed class BoosterTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<BoosterTutorialTriggerService>().AsInterfaces();
        bind.Single<BoosterTutorialLevelRecoveryHandler>().AsInterfaces();
        bind.Single<PreBoosterTutorialFlowService>();
        bind.Single<TutorialFlowController<PreBoosterTutorialFlowService>>();
        bind.Single<SuperBoosterTutorialFlowService>();
        bind.Single<TutorialFlowController<SuperBoosterTutorialFlowService>>();
    }
}
