using Oravine.Game.Interface.Screens;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Play.LevelScreen;

/// <param name="isPlayingFtueTransition">The level comes in with the animation of the very first one.</param>
public sealed class VedevIvuvePlayScreenArguments(
    VedevIvuveLevelState levelState, VedevIvuveLevelView levelView, VedevIvuveLevelLayout levelLayout, bool isPlayingFtueTransition) : ScreenArguments
{
    public VedevIvuveLevelState LevelState { get; } = levelState;

    public VedevIvuveLevelView LevelView { get; } = levelView;

    public VedevIvuveLevelLayout LevelLayout { get; } = levelLayout;

    public bool IsPlayingFtueTransition { get; } = isPlayingFtueTransition;
}
