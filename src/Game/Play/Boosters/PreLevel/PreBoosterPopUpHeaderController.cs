using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Gives the pop-up's top the look of the level that comes.</summary>
public sealed class PreBoosterPopUpHeaderController(PreBoosterHeaderView view) : Component
{
    private ILevelDifficultyService _difficulty = null!;

    [Inject]
    public void Inject(ILevelDifficultyService difficulty) => _difficulty = difficulty;

    public void Activate(GameState gameState, bool hasJoinedQiroMaster) => SwitchHeaderAssetAccordingToState(
        PreBoosterPopUpUIStateCalculator.CalculatePreBoosterHeaderState(gameState, hasJoinedQiroMaster, _difficulty.GetLevelDifficultyForProgress()));

    public void SwitchHeaderAssetAccordingToState(PreBoosterHeaderState state)
    {
        Action show = state switch
        {
            PreBoosterHeaderState.EGT => view.ShowQiroMasterView,
            PreBoosterHeaderState.Hard => view.ShowHardView,
            PreBoosterHeaderState.SuperHard => view.ShowSuperHardView,
            PreBoosterHeaderState.Expert => view.ShowExpertView,
            _ => view.ShowDefaultView,
        };
        show();
    }
}

/// <summary>One look of the pop-up's top: the ribbon, the scenery behind it, and the light in which that lies.</summary>
public sealed record PreBoosterPopUpHeaderBackgroundAsset(Tone TopBanner, string Scenery, Color Light)
{
    private const string Valley = "headers/valley";

    // The harder the level, the later the hour.
    public static readonly PreBoosterPopUpHeaderBackgroundAsset Default = new(Tone.Red, Valley, Color.White);
    public static readonly PreBoosterPopUpHeaderBackgroundAsset Hard = new(Tone.Orange, Valley, Color.Hex("#FFD9A8"));
    public static readonly PreBoosterPopUpHeaderBackgroundAsset SuperHard = new(Tone.Red, Valley, Color.Hex("#FFA9BC"));
    public static readonly PreBoosterPopUpHeaderBackgroundAsset Expert = new(Tone.Calm, Valley, Color.Hex("#9C90F0"));
    public static readonly PreBoosterPopUpHeaderBackgroundAsset QiroMaster = new(Tone.Violet, "headers/league", Color.White);
}

/// <summary>The ribbon and the scenery at the pop-up's top.</summary>
public sealed class PreBoosterHeaderView(Headline ribbon, SceneryHeader scenery)
{
    public void ShowDefaultView() => Show(PreBoosterPopUpHeaderBackgroundAsset.Default);

    public void ShowQiroMasterView() => Show(PreBoosterPopUpHeaderBackgroundAsset.QiroMaster);

    public void ShowHardView() => Show(PreBoosterPopUpHeaderBackgroundAsset.Hard);

    public void ShowSuperHardView() => Show(PreBoosterPopUpHeaderBackgroundAsset.SuperHard);

    public void ShowExpertView() => Show(PreBoosterPopUpHeaderBackgroundAsset.Expert);

    private void Show(PreBoosterPopUpHeaderBackgroundAsset look) => (ribbon.Tone, scenery.Art, scenery.Color) = (look.TopBanner, look.Scenery, look.Light);
}
