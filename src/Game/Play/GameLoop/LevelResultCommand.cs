using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Reports how a level stands, in the place of what was reported before.</summary>
public sealed class LevelResultCommand(LevelKind levelKind, LevelResultKind levelResultKind) : ICommand
{
    public void Execute() => QiroApplication.RootContainer.Resolve<ILevelResultService>().OnLevelResult(levelKind, levelResultKind);
}
