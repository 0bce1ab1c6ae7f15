/*
 * Shows the player's record in two ways: a tilted crown that is switched on or off, and a label
 * that asks the streak service for the number whenever it is activated. The label also moves the
 * title it was given, so showing and hiding have to go through its own methods to keep the two in
 * step.
 */
using Oravine.Game.Base.Localization;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>A crown on the step of the player's record.</summary>
public sealed class MaxStreakView : Picture
{
    public MaxStreakView() : base("icons/crown", "Record") => (Anchor, Offset, Size, EulerAngles) = (Side.TopLeft, new(8, -4), new(64), new(0, 0, 28));

    public void Activate(bool isMaxStreak) => Active = isMaxStreak;
}

/// <summary>Names the player's record below the streak's title, which moves up for it.</summary>
public sealed class MaxWinStreakRecordView : Label
{
    private const string MaxRecordKey = "WS_PERSONAL RECORD_1";

    private static readonly Vector2 TitleUp = new(44, -22);
    private static readonly Vector2 TitleDown = new(44, -44);

    /// <summary>
    /// Null where there is no title to move; the label then changes only itself.
    /// </summary>
    private readonly Label? _winStreakText;
    private IWinStreakService _streak = null!;

    public MaxWinStreakRecordView(Label? winStreakText) : base(name: "Personal record")
    {
        (_winStreakText, Active, Color) = (winStreakText, false, Palette.Violet);
        (Dock, Offset, Size, Style) = (Side.TopLeft, new(44, -92), new(480, 54), Lettering.OneLine(40) with { Align = TextAlign.Left });
        _winStreakText?.Offset = TitleDown;
    }

    [Inject]
    public void Inject(IWinStreakService streak) => _streak = streak;

    /// <summary>
    /// The number is read just here, so a record that grows while the label is shown needs another
    /// call. Needs Inject first.
    /// </summary>
    public void Activate()
    {
        _winStreakText?.Offset = TitleUp;
        (Active, Text) = (true, LocalizationUtil.Fill(MaxRecordKey, ("MAXSTREAK", _streak.GetMaxWinStreakRecord())));
    }

    public void Deactivate()
    {
        _winStreakText?.Offset = TitleDown;
        Active = false;
    }

    public void SetShown(bool isShown)
    {
        if (isShown)
            Activate();
        else
            Deactivate();
    }
}
