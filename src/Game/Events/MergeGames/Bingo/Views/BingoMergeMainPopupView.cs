using Oravine.Game.Events.Merge.View;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>The page on which a bingo merge event is played.</summary>
public sealed partial class BingoMergeMainPopupView : PopupViewBase
{
    public required MergeGameVisualsConfig VisualsConfig { get; init; }
}
