using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.VanityIsland;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Stands before a bonus level: nothing to choose, only what it brings and the way in.</summary>
public sealed class BonusLevelPopUp : PopupViewBase, IPopupDataInitializable<BonusLevelPopupData>
{
    private const string Name = "BonusLevelPopUp";

    private readonly PreLevelBottomBanner _bottomBanner = new(Name);
    private readonly Label _level = new() { Style = Lettering.Title with { Size = 72 }, Color = Palette.Caption };
    private readonly Label _vanityTokenTextNumber = PreBoosterPopUpLabelView.Words();
    private readonly RewardsHolderView _vanityTokensRewardsHolder = RewardHolders.Single(110);
    private readonly Element _vanityTokenHolder;

    private ILevelDifficultyService _difficulty = null!;
    private IConnectionCheckService _connection = null!;
    private EnsureLevelExistsHandler _levelExists = null!;
    private IVanityIslandActiveEvent _island = null!;
    private BonusLevelPopupData _data = null!;
    private bool _isLeaving;

    private BonusLevelPopUp() => _vanityTokenHolder = new Plate(Moulds.Card, "Tokens")
    {
        Size = new(884, 150),
        Content =
        [
            new Row(24)
            {
                Offset = new(0, 6),
                Content = [PreBoosterPopUpLabelView.Words(Text.Of("feature_vanity_pre_level_pop_up_tokens_indication_win", "Win")), _vanityTokensRewardsHolder.Element, _vanityTokenTextNumber],
            },
        ],
    };

    [Inject]
    public void Inject(ILevelDifficultyService difficulty, IConnectionCheckService connection, EnsureLevelExistsHandler levelExists, IVanityIslandActiveEvent island) =>
        (_difficulty, _connection, _levelExists, _island) = (difficulty, connection, levelExists, island);

    public void Initialize(BonusLevelPopupData data)
    {
        _data = data;
        _level.Text = LevelName.Next;
        ShowVanityTokens();
        if (data.WillOpenGameState != GameState.DAILYQUEST)
            _bottomBanner.UpdatePreLevelBottomContainer().Forget();
    }

    public PreBoosterPopUpLocation GetPreBoosterPopUpLocation() => PreBoosterPopUpArguments.LocationOf(_data.IsFromContinue, _data.CurrentGameState);

    /// <summary>Stands among the screens' pop-ups, so that those which sell lives or tell of an error come in front of it.</summary>
    public override void SetCanvasOrder(int sortingOrder)
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Screens, UIContainer.Instance!.ScreenManager.GetIncrementedOrder());
    }

    public override Task CloseAsync()
    {
        _isLeaving = true;
        _bottomBanner.Clear();
        return base.CloseAsync();
    }

    public void OnPlayButtonDown()
    {
        if (_isLeaving
            || PreLevelExits.IsHeldUp
            || _connection.ConnectionLostView?.TryShowInternetConnectionLostPopup("BonusLevelPopup_OnPlayButtonDown", null) == true
            || !_levelExists.EnsureLevelExist(_data.WillOpenGameState, EnsureLevelExistsHandler.HandlingMissingLevelsDefault)
            || !LivesGate.IsOpen("level_start", onLivesGained: null))
            return;

        new PreBoosterPlayOrRestartOrContinueCommand(GetPreBoosterPopUpLocation(), _data.WillOpenGameState, _data.ButtonLocation, _data.IsFromContinue).Execute();
        Close();
    }

    public void OnCloseButtonDown()
    {
        if (!_isLeaving && GetPreBoosterPopUpLocation() == PreBoosterPopUpLocation.FailScreen)
            PreLevelExits.GoHome(_data.ButtonLocation);
        Close();
    }

    private void ShowVanityTokens()
    {
        var tokens = 0;
        _vanityTokenHolder.Active = _data.WillOpenGameState == GameState.NORMALSEQUENCE
            && _island.IsActive
            && _island.TryGetLevelTokensReward(_data.Level - 1, _difficulty.GetLevelDifficultyForProgress(), out tokens);
        if (!_vanityTokenHolder.Active)
            return;
        _vanityTokenTextNumber.Text = $"+{tokens}";
        _vanityTokensRewardsHolder.Settings = new() { ShowAmounts = false };
        _vanityTokensRewardsHolder.SetRewards(new([_island.GetEmptyTokenReward()]));
    }

    [Template(ShowPreLevelPopupCommand.BonusLevelPopupAddressableKey)]
    private static SceneObject Build()
    {
        var view = new BonusLevelPopUp();
        var root = MessageLayout.BuildWithScenery(
            view, Name, Text.Of("BONUS_LEVEL"), view.OnCloseButtonDown, PreBoosterPopUpHeaderBackgroundAsset.Default.Scenery,
            [
                view._level, MessageLayout.Message(Text.Of("BONUS_LEVEL_TEXT")), view._vanityTokenHolder,
                new BigButton(Text.Of("PLAY"), view.OnPlayButtonDown) { Name = "PlayLevel" }, view._bottomBanner.Build(),
            ]);
        root.GetBelow<Panel>()!.Headline!.Tone = Tone.Yellow;
        root.GetBelow<SceneryHeader>()!.Content =
        [
            new Picture("icons/star") { Anchor = Side.Bottom, Offset = new(0, 150), Size = new(330), Shadow = 14 },
            Marks.Sparkle(-220, 40, 80), Marks.Sparkle(215, 80, 60), Marks.Sparkle(250, -110, 70),
        ];
        return root;
    }
}
