namespace Oravine.Game.Base.Kits.Actions;

[RootInstaller]
public sealed class ActionSequencerInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ActionSequencerService>().AsInterfaces();
        bind.Single<ActionBatcher>().AsInterfaces();
        bind.Single<ActionsLayerProvider>().AsInterfaces();
    }
}
