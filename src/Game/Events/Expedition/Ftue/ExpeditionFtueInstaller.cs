namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>The lessons outlive a run: they begin and end in the lobby.</summary>
public sealed class ExpeditionFtueInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ExpeditionFtueController>().AsInterfaces();
        bind.Single<ExpeditionExpeditionFtueFactory>().AsInterfaces();
        bind.Single<ExpeditionTutorialDataModel>().AsInterfaces();
        bind.Single<FtueSequenceController>().AsInterfaces();
    }
}
