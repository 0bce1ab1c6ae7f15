using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Levels.Tutorials;

/// <summary>A restored attempt does not teach again what it has taught.</summary>
public sealed class InLevelTutorialFlowLevelRecoveryHandler(IInlevelTutorialFlowService flow, ILevelRecoveryModeStateProvider recovery)
    : LevelRecoveryHandler<List<string>>("InLevelTutorialFlow", recovery)
{
    protected override List<string> Capture() => [.. flow.ShownTutorials];

    protected override void Restore(List<string> saved)
    {
        flow.ResetTutorialShown();
        saved.ForEach(flow.SetTutorialShown);
    }
}
