using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>A part of the rules that works while a level runs. All start, and stop, in the order of their bindings.</summary>
public interface IVedevIvuveService
{
    void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state);

    void DeinitializeLevel();
}
