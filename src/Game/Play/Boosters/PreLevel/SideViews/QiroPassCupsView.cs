using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters.PreLevel.SideViews;

/// <summary>The cups of the season pass that the coming attempt can win.</summary>
public sealed class QiroPassCupsView : Plate
{
    private const string InfoPopUp = "QiroPassInfoPopUp";

    private readonly Picture[] _cups = [.. Enumerable.Range(0, 3).Select(_ => new Picture("icons/cup", "Cup") { Size = new(110) })];

    private IReadOnlyLevelAttemptNumber _attempts = null!;
    private IQiroPassClaimableCups _pass = null!;

    public QiroPassCupsView() : base(Moulds.Card, "Cups")
    {
        (Size, Active) = (new(884, 170), false);
        Content =
        [
            new Row(20) { Offset = new(0, 6), Content = [PreBoosterPopUpLabelView.Words(Text.Of("PRE_LEVEL_PASS_CUPS")), .. _cups] },
            SmallButton.WithIcon("icons/about", OnInfoButtonDown, Tone.Blue).At(Side.Right, -30, 6),
        ];
    }

    [Inject]
    public void Inject(IReadOnlyLevelAttemptNumber attempts, IQiroPassClaimableCups pass) => (_attempts, _pass) = (attempts, pass);

    public void Activate(GameState gameState)
    {
        DisableCups();
        Active = gameState == GameState.NORMALSEQUENCE && _pass.IsAvailableToClaimCups();
        if (Active)
            EnableCups(GetCupsCount());
    }

    public void Deactivate()
    {
        Active = false;
        DisableCups();
    }

    public int GetCupsCount() => _pass.GetClaimableCupsAccordingToRetryCountBeforeLevel(_attempts.GetLevelAttemptNumber());

    /// <summary>More than there are pictures for shows none.</summary>
    public void EnableCups(int cupCount)
    {
        foreach (var (index, cup) in _cups.Index())
            cup.Active = index < cupCount && cupCount <= _cups.Length;
    }

    public void DisableCups() => EnableCups(0);

    public void OnInfoButtonDown() => UIContainer.Instance!.ScreenManager.OpenScreen(InfoPopUp);
}
