/*
 * Registers the two golden tile states as single instances under the interfaces that they
 * implement.
 */
namespace Oravine.Game.Events.StreakQuest.States;

[RootInstaller]
public sealed class GoldenTileStatesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<ImprovedGoldenTileState>().AsInterfaces();
        bind.Single<ImprovedGoldenTileConfigState>().AsInterfaces();
    }
}
