/*
 * Synthesizes the game's clips from formulas and writes each as an Ogg Vorbis file through ffmpeg.
 * The score at the top runs as plain statements: Effect, Variants and Loop wrap a recipe in a
 * delegate, and Make runs it only when that name is wanted. A recipe mixes sample arrays from
 * Instruments into a Sound, whose methods return the same object so that calls chain. The order
 * after mixing matters: the room echo comes first, then for effects the fade, then the levelling,
 * which must measure the finished signal, and last the encoding. Random generators have fixed
 * seeds, so a recipe gives the same samples on each run.
 */
#:property PublishAot=false
// Makes every sound of the game. Run it in this folder: dotnet run make-sounds.cs [name ...]
// Without names it makes all files. It needs ffmpeg for the encoding.
//
// All effects use the notes C D E G A, which fit the harmony of all the music, so nothing that a player
// triggers ever sounds wrong on top of it.

using System.Diagnostics;
using System.Globalization;
using static Instruments;

// Loudness is on the scale that Level measures, and the peak is in dB below full scale. The peak
// limit wins: a sharp click can end up quieter than its loudness target.
const double EffectLoudness = -20, MusicLoudness = -21, PeakLimit = -2;

// Names must match exactly, with case and variant number: "fired1" makes one clip, while "fired"
// matches nothing and is silently passed over.
var wanted = args.ToHashSet();

// ---- Effects of the interface, named as the clips of the game's sound list

Effect("buttonDown", 0.15, s => s.Add(0, Knock(Note("C5")), 0.7).Add(0, Pop(Note("G4")), 0.6));
// The second argument is the fixed length of the clip in seconds, and what rings longer is cut.
// Here the Tune starts at 0.1 with steps of 0.07, so its notes fall at 0.1, 0.17, 0.24 and 0.31.
Effect("curtainOpening", 0.9, s => s.Add(0, Whoosh(0.6, 400, 1800), 0.5).Tune(0.1, 0.07, Pluck, "C5 E5 G5 C6", 0.4));
Effect("curtainClosing", 0.9, s => s.Add(0, Whoosh(0.5, 1800, 350), 0.5).Tune(0.05, 0.07, Pluck, "C6 G5 E5 C5", 0.35).Add(0.45, Thud(90), 0.5));
Effect("tileClick", 0.15, s => s.Add(0, Pop(Note("A4")), 0.9).Add(0, Knock(Note("A5")), 0.25));
Effect("luckyTile", 1.1, s => s.Tune(0, 0.07, Bell, "G5 C6 E6 G6 C7", 0.5).Add(0, Pop(Note("C5")), 0.5));
Effect("giftSound", 1.2, s => s.Add(0, Pop(Note("C4")), 0.7).Tune(0.08, 0.08, Marimba, "C5 E5 G5 C6", 0.6).Tune(0.4, 0.07, Bell, "E6 G6", 0.4));
Effect("shineButtonGift", 0.9, s => s.Add(0, Whoosh(0.5, 3000, 7000), 0.1).Tune(0, 0.09, Bell, "E6 A6", 0.4));
Effect("shineButtonPlay", 0.9, s => s.Add(0, Whoosh(0.5, 2500, 6000), 0.1).Tune(0, 0.09, Bell, "D6 G6", 0.4));
// The last chord starts at 0.57, which is three steps of 0.19, so it continues the rhythm of the
// falling notes. Changing the step means changing both 0.57 values too.
Effect("fail", 1.4, s => s.Tune(0, 0.19, Marimba, "A4 G4 E4", 0.7).Tune(0.57, 0.1, Marimba, "C4+E4", 0.6).Add(0.57, Slide(Note("E4"), Note("C4"), 0.5), 0.15));
// The bells and the thud start at 0.66, six steps of 0.11, together with the final chord. The "."
// counts as a step in that sum.
Effect("win", 2.2, s => s.Tune(0, 0.11, Marimba, "C5 E5 G5 C6 . G5 C6+E6+G5", 0.6).Tune(0.66, 0.08, Bell, "C6 E6 G6 C7", 0.35).Add(0.66, Thud(80), 0.4));
Effect("levelOpening", 1.0, s => s.Add(0, Whoosh(0.45, 500, 1600), 0.35).Tune(0.1, 0.09, Pluck, "C4 G4 C5 E5", 0.6));
Effect("merge", 0.7, s => s.Add(0, Pop(Note("G4")), 0.6).Add(0.06, Pop(Note("C5")), 0.6).Tune(0.13, 0.1, Marimba, "C5+G5", 0.7));
Effect("photoCapture", 0.3, s => s.Add(0, Knock(1900), 0.6).Add(0.01, Whoosh(0.06, 5000, 3000), 0.5).Add(0.09, Knock(1400), 0.8));
Effect("coinArrived", 0.45, s => s.Tune(0, 0.05, Bell, "A5 E6", 0.6));
Effect("coinAppear", 0.8, s => s.Add(0, Pop(Note("E5")), 0.5).Tune(0.03, 0.045, Bell, "E6 C6 G6 D6 A6 E6", 0.35));
Effect("lotusArrived", 0.5, s => s.Add(0, Pop(Note("D5")), 0.4).Tune(0, 0.06, Marimba, "D5 G5", 0.6));
Effect("lotusAppear", 1.0, s => s.Tune(0, 0.07, Pluck, "D5 G5 A5 D6 G6", 0.5));
Effect("shuffleSound", 0.7, s => s.Add(0, Whoosh(0.45, 700, 1500), 0.25).Knocks(0, 0.055, [700, 900, 620, 1000, 760, 880, 700, 1050], 0.5));
Effect("piggyCoinEnter", 0.5, s => s.Add(0, Bell(Note("A6")), 0.4).Add(0.07, Knock(520), 0.8).Add(0.14, Knock(430), 0.4));
Effect("piggyCoinEnterFailed", 0.5, s => s.Knocks(0, 0.11, [400, 320], 0.8).Add(0.11, Slide(Note("E4"), Note("C4"), 0.2), 0.3));
Effect("magnetSoundStart", 0.7, s => s.Add(0, Slide(Note("C4"), Note("C5"), 0.6, wobble: 0.02), 0.6).Add(0, Whoosh(0.6, 300, 900), 0.2));
Effect("magnetSoundEnd", 0.6, s => s.Add(0, Slide(Note("C5"), Note("G4"), 0.25, wobble: 0.02), 0.4).Add(0.2, Knock(900), 0.8).Tune(0.22, 0.1, Marimba, "C5", 0.4));
Effect("timeBaseBonusMilestoneReached", 1.1, s => s.Tune(0, 0.1, Marimba, "G5 C6+E6", 0.6).Tune(0.1, 0.07, Bell, "G6 C7", 0.3));
Effect("timeBaseBonusProgressbarEndSound", 0.9, s => s.Add(0, Slide(Note("G4"), Note("C5"), 0.3), 0.35).Tune(0.28, 0.1, Bell, "C6+E6", 0.5));
Effect("iceBlockerDamaged", 0.5, s => s.Add(0, Whoosh(0.05, 5000, 3000), 0.6).Add(0, Glass(1900), 0.5).Add(0.03, Glass(2600), 0.4));
Effect("iceBlockerRemoval", 0.9, s => s.Add(0, Whoosh(0.14, 6000, 2500), 0.6).Scatter(0, 0.35, 9, 1700, 4200, Glass, 0.35).Add(0, Knock(700), 0.4));
Effect("iceBlockerWiggle", 0.4, s => s.Add(0, Glass(2100), 0.4).Add(0.07, Glass(1800), 0.4).Add(0.14, Glass(2100), 0.25));
Effect("blockerTutorialSlideAppear", 0.7, s => s.Add(0, Whoosh(0.35, 500, 1300), 0.35).Tune(0.12, 0.1, Pluck, "G4 D5", 0.6));
Effect("boxDamageChains", 0.45, s => s.Add(0, Knock(1200), 0.6).Add(0, Glass(1250), 0.4).Add(0.05, Glass(1620), 0.3));
Effect("boxDamageCrate", 0.35, s => s.Knocks(0, 0.03, [340, 520, 420], 0.8).Add(0, Whoosh(0.07, 1800, 900), 0.6));
Effect("boxWiggleChains", 0.5, s => s.Scatter(0, 0.22, 5, 1500, 2400, Glass, 0.35));
Effect("boxWiggleCrate", 0.35, s => s.Knocks(0, 0.075, [420, 500, 420], 0.6));
Effect("boxRemoval", 0.7, s => s.Knocks(0, 0.025, [300, 480, 380, 560], 0.7).Add(0, Whoosh(0.16, 2000, 700), 0.6).Tune(0.12, 0.07, Marimba, "C5 G5", 0.5));
Effect("hiddenRotate", 0.4, s => s.Add(0, Whoosh(0.16, 900, 2200), 0.4).Tune(0.08, 0.05, Pluck, "E5 A5", 0.6));
Effect("planeActivation", 0.9, s => s.Add(0, Purr(0.8, 18, 42), 0.6).Add(0, Slide(Note("C4"), Note("G4"), 0.8), 0.3));
Effect("planePlacement", 0.5, s => s.Add(0, Knock(480), 0.8).Add(0.06, Purr(0.3, 26, 30), 0.5));
Effect("planeExplode", 0.9, s => s.Add(0, Thud(110), 0.9).Add(0, Whoosh(0.3, 1600, 300), 0.6).Scatter(0.05, 0.3, 6, 400, 900, Pop, 0.35));
Effect("extraSlotPlacement", 0.6, s => s.Add(0, Knock(520), 0.8).Tune(0.05, 0.1, Marimba, "G5", 0.5));
Effect("extraSlotActivation", 0.9, s => s.Add(0, Pop(Note("C4")), 0.6).Tune(0.05, 0.08, Marimba, "C5 G5", 0.6).Tune(0.2, 0.06, Bell, "C6 G6", 0.35));
Effect("springPlacement", 0.5, s => s.Add(0, Knock(500), 0.7).Add(0.05, Slide(Note("G4"), Note("C5"), 0.25, wobble: 0.06), 0.4));
Effect("springActivation", 0.7, s => s.Add(0, Slide(Note("C4"), Note("C5"), 0.55, wobble: 0.12), 0.7).Add(0, Knock(600), 0.4));
Effect("superChameleonFireStart", 0.8, s => s.Add(0, Whoosh(0.5, 600, 3000), 0.4).Tune(0, 0.05, Pluck, "C5 D5 E5 G5 A5 C6 D6 E6", 0.4));
Effect("superChameleonFireHit", 0.7, s => s.Add(0, Pop(Note("G3")), 0.8).Add(0, Whoosh(0.12, 2500, 900), 0.4).Tune(0.03, 0.1, Marimba, "C5+E5+A5", 0.5));
Effect("superBoosterChargerIncrease", 0.45, s => s.Add(0, Slide(Note("A4"), Note("E5"), 0.16), 0.5).Tune(0.13, 0.1, Bell, "E6", 0.35));
Effect("newQiroPassMissionCompleted", 1.3, s => s.Tune(0, 0.09, Marimba, "G5 A5 C6 E6", 0.6).Tune(0.27, 0.08, Bell, "E6 G6", 0.35));
Effect("newQiroPassMissionProgress", 0.5, s => s.Tune(0, 0.08, Marimba, "E5 G5", 0.7));
Effect("newQiroPassClaimButtonAppear", 0.7, s => s.Add(0, Pop(Note("G4")), 0.6).Tune(0.05, 0.07, Bell, "C6 E6", 0.4));
Effect("newQiroPassUnlock", 1.4, s => s.Knocks(0, 0.07, [1300, 900], 0.6).Tune(0.16, 0.08, Marimba, "C5 G5 C6", 0.55).Tune(0.4, 0.07, Bell, "E6 G6 C7", 0.4));

// ---- The board: sets of variants, because they sound many times a minute

Variants("fired", 0.12, ["C5", "D5", "E5", "G5"], (s, note) => s.Add(0, Pop(note), 0.8).Add(0, Knock(note * 2), 0.15));
// Ten notes give the files blockPopped1 to blockPopped10. The bubble sits an octave below the
// marimba note because half the frequency is one octave down.
Variants("blockPopped", 0.25, ["C5", "D5", "E5", "G5", "A5", "C6", "D6", "E6", "G6", "A6"], (s, note) => s.Add(0, Pop(note / 2), 0.4).Add(0, Marimba(note), 0.6));
Variants("placed", 0.35, ["C4", "D4", "E4"], (s, note) => s.Add(0, Pop(note), 0.6).Add(0.07, Knock(note * 2), 0.8).Add(0.08, Purr(0.2, 34, 22), 0.3));
Effect("placedSpecial", 0.8, s => s.Add(0, Pop(Note("G4")), 0.6).Add(0.07, Knock(560), 0.7).Tune(0.09, 0.06, Pluck, "G5 C6 E6", 0.45));
Effect("mergerBooster", 1.0, s => s.Add(0, Whoosh(0.35, 500, 1800), 0.35).Tune(0, 0.07, Marimba, "C5 D5 E5", 0.5).Tune(0.24, 0.1, Marimba, "G5+C6", 0.7));
Effect("extraSlotBooster", 0.8, s => s.Add(0, Pop(Note("C4")), 0.6).Add(0.06, Knock(520), 0.6).Tune(0.08, 0.07, Marimba, "G5 C6", 0.6));
Effect("fireworkLaunch", 0.7, s => s.Add(0, Slide(Note("G4"), Note("G5"), 0.55), 0.35).Add(0, Whoosh(0.6, 900, 3500), 0.5));
Effect("fireworkExplosion", 1.2, s => s.Add(0, Thud(100), 0.8).Add(0, Whoosh(0.25, 3000, 600), 0.5).Scatter(0.06, 0.5, 12, 1568, 4200, Bell, 0.16));

// ---- Music: each line is one instrument, each word one eighth note; "." lets the last note ring

Loop("lobby", bars: 32, stepsInBar: 8, beatsPerMinute: 100, MusicLoudness, (s, step) =>
{
    const string verse = "C Am F G C Em F G  C Am F G C Em F C", middle = "F C Dm Am F C Dm G", end = "C Am F G C Em F C";
    const string melody = """
        E5 . G5 . A5 G5 . E5   C5 . . E5 D5 . C5 .   A4 . C5 . D5 . C5 A4   D5 . . . . . G4 A4
        E5 . G5 . A5 G5 . E5   G5 . . E5 D5 . B4 .   C5 . A4 . C5 . D5 E5   D5 . . . . . . .
        """;
    const string answer = """
        E5 . G5 . A5 G5 . E5   C5 . . E5 D5 . C5 .   A4 . C5 . D5 . C5 A4   D5 . . . . . G4 A4
        E5 . G5 . C6 . A5 G5   G5 . . E5 D5 . B4 .   C5 . A4 . C5 . D5 B4   C5 . . . . . . .
        """;
    const string song = """
        A5 . . G5 . . F5 .   E5 . . . G5 . . .   F5 . . E5 . . D5 .   C5 . . . E5 . . .
        A5 . . G5 . . F5 .   G5 . . E5 . C5 . .  D5 . E5 . F5 . A5 .  G5 . . . . . . .
        """;
    // Chords takes one name for each bar, so the parts must add up to the bars of the loop: 16 + 8
    // + 8 = 32. Surplus chords would wrap round and sound over the beginning.
    var chords = $"{verse} {middle} {end}";
    s.Tune(0, step, Marimba, melody + answer, 0.5, pan: 0.1);
    // Step 128 is bar 16 of 8 steps, where the chords change from verse to middle. The song has 64
    // words and so lasts until step 192, where the next part starts.
    s.Tune(128 * step, step, Bell, song, 0.2, pan: 0.2).Tune(128 * step, step, Marimba, song, 0.28, pan: 0.1);
    s.Tune(192 * step, step, Marimba, answer, 0.5, pan: 0.1).Tune(192 * step, step, Bell, answer, 0.1, pan: 0.3);
    s.Chords(step, 8, chords, Pluck, "0 2 1 2 3 2 1 2", 0.3, pan: -0.35);
    s.Chords(step, 8, chords, Bass, "-3 . . . -1 . . -3", 0.5);
    s.Chords(step, 8, chords, Pad, "*", 0.05);
    s.Beat(step, 8, 0, 16, Shaker(), "..x...x.", 0.07, 0.3).Beat(step, 8, 0, 16, Thud(75), "x.....x.", 0.3, 0);
    s.Beat(step, 8, 8, 16, Knock(820), "....x...", 0.14, -0.25).Beat(step, 8, 20, 32, Shaker(), "x.x.x.xx", 0.06, 0.3);
    s.Beat(step, 8, 24, 32, Thud(75), "x.....x.", 0.3, 0).Beat(step, 8, 24, 32, Knock(820), "....x..x", 0.12, -0.25);
});

Loop("level", bars: 24, stepsInBar: 8, beatsPerMinute: 80, MusicLoudness, (s, step) =>
{
    const string chords = "Am F C G Am F C G  F G Em Am F G C C  Am F C G Dm F C G";
    const string calm = """
        . . . . E5 . . .   C5 . . . . . A4 .   G4 . . . . . . .   . . . . D5 . . .
        . . . . E5 . G5 .  A5 . . . . . G5 .   E5 . . . . . . .   D5 . . . . . . .
        """;
    const string bright = """
        A4 . C5 . . . E5 .  D5 . . . . . G4 .   G4 . B4 . . . D5 .   C5 . . . . . . .
        A4 . C5 . . . E5 .  D5 . . . E5 . G5 .  E5 . . . . . . .     . . . . G5 . E5 .
        """;
    s.Chords(step, 8, chords, Pluck, "0 1 2 3 4 3 2 1", 0.26, pan: -0.3);
    s.Chords(step, 8, chords, Bass, "-3 . . . . . -1 .", 0.42);
    s.Chords(step, 8, chords, Pad, "*", 0.09);
    s.Tune(0, step, Marimba, calm, 0.4, pan: 0.2).Tune(64 * step, step, Marimba, bright, 0.4, pan: 0.2);
    // The bell repeats the marimba line two steps later, 0.75 s at this tempo, much quieter and
    // further right, which makes it an echo.
    s.Tune(128 * step, step, Marimba, calm, 0.34, pan: 0.2).Tune(130 * step, step, Bell, calm, 0.07, pan: 0.45);
    s.Beat(step, 8, 8, 24, Shaker(), "..x...x.", 0.04, 0.35).Beat(step, 8, 8, 16, Knock(700), ".....x..", 0.07, -0.4);
});

Loop("daily", bars: 40, stepsInBar: 6, beatsPerMinute: 112, MusicLoudness, (s, step) =>
{
    const string first = "F Dm Bb C F Dm Bb C", second = "Bb C Am Dm Bb C F F";
    // Five groups of eight chords fill the 40 bars.
    const string chords = $"{first} {first} {second} {second} {first}";
    const string tune = """
        A5 . . . C6 .   A5 . . . F5 .   D5 . F5 . G5 .   G5 . . . . .
        A5 . . . C6 .   D6 . . . A5 .   G5 . F5 . D5 .   C5 . . . . .
        """;
    const string turn = """
        D5 . F5 . Bb5 .   G5 . E5 . C5 .   E5 . A5 . C6 .   A5 . . . F5 .
        D5 . F5 . Bb5 .   C6 . Bb5 . G5 .  F5 . . . A5 .    F5 . . . . .
        """;
    s.Tune(0, step, Bell, tune + tune, 0.24, pan: 0.1).Tune(96 * step, step, Bell, turn + turn, 0.22, pan: 0.1);
    s.Tune(48 * step, step, Marimba, tune, 0.3, pan: -0.1).Tune(144 * step, step, Marimba, turn, 0.3, pan: -0.1);
    // The tune has 48 words, so from step 192 it ends at step 240, exactly the 40 bars of 6 steps.
    s.Tune(192 * step, step, Marimba, tune, 0.4, pan: 0.1);
    s.Chords(step, 6, chords, Pluck, ". . 1 2 3 2", 0.26, pan: -0.3);
    s.Chords(step, 6, chords, Bass, "-3 . . . . .", 0.5);
    s.Chords(step, 6, chords, Pad, "*", 0.06);
    s.Beat(step, 6, 8, 32, Shaker(), "..x.x.", 0.05, 0.3).Beat(step, 6, 16, 32, Thud(75), "x.....", 0.22, 0);
});

// The recipe fixes the length before anything is mixed, so notes and echo must die within it. The
// fade covers the last 60 percent and keeps the cut from clicking. Effects are saved in mono.
void Effect(string name, double seconds, Action<Sound> play) => Make(name, () =>
{
    var sound = new Sound(seconds, loops: false);
    play(sound);
    sound.Room(0.05, 0.55);
    sound.FadeOut(seconds * 0.6);
    return sound;
}, EffectLoudness, stereo: false);

void Variants(string name, double seconds, string[] notes, Action<Sound, double> play)
{
    for (var i = 0; i < notes.Length; i++)
    {
        // The pitch is worked out once here and handed to the recipe in hertz, so recipes can
        // multiply or halve it to move by octaves.
        var note = Note(notes[i]);
        Effect($"{name}{i + 1}", seconds, s => play(s, note));
    }
}

void Loop(string name, int bars, int stepsInBar, double beatsPerMinute, double loudness, Action<Sound, double> play) => Make(name, () =>
{
    // A beat is a quarter note of 60 / beatsPerMinute seconds and a step is half of it. At 100
    // beats a step is 0.3 s, so 32 bars of 8 steps last 76.8 s.
    var step = 30 / beatsPerMinute;
    // The length is a whole number of bars, so the beat carries on when the clip repeats. There is
    // no fade, since the end has to run straight into the start.
    var sound = new Sound(bars * stepsInBar * step, loops: true);
    play(sound, step);
    sound.Room(0.2, 0.78);
    return sound;
}, loudness, stereo: true);

void Make(string name, Func<Sound> make, double loudness, bool stereo)
{
    if (wanted.Count > 0 && !wanted.Contains(name))
        return;
    var sound = make();
    // Music is measured over its whole length, but an effect by its loudest 0.2 s, so that the
    // quiet tail of a long effect does not make it count as soft.
    sound.Level(loudness, PeakLimit, window: stereo ? sound.Seconds : 0.2);
    sound.Save($"{name}.ogg", stereo);
    Console.WriteLine($"{name,-34}{sound.Seconds,6:0.00} s  peak {sound.Peak,6:0.0} dB");
}

/// <summary>Each gives the samples of one note; only those that can be held use its length.</summary>
static class Instruments
{
    public const int Rate = 44100;

    /// <summary>
    /// The common shape lets Tune, Chords and Scatter take any of these instruments. Struck sounds
    /// ignore the length, and Scatter leaves it out, so an instrument used there must work with 0
    /// seconds; Bass would give an empty array.
    /// </summary>
    public delegate float[] Instrument(double hertz, double seconds = 0);

    /// <summary>The pitch of a note as it is written, such as "C5" or "Bb4".</summary>
    public static double Note(string name) =>
        Pitch(HalfTone(name) + 12 * int.Parse(name[^1..], CultureInfo.InvariantCulture));

    /// <summary>
    /// The place of the letter in the string is its half tone above C, the blanks standing for the
    /// black keys: E is 4, F is 5, B is 11. A small b lowers it by one, so "Bb" is 10. Sharps are
    /// not understood: "C#" reads as C.
    /// </summary>
    public static int HalfTone(string name) => "C D EF G A B".IndexOf(name[0]) - (name.Contains('b') ? 1 : 0);

    /// <summary>
    /// Half tones count from C0, so A4 is 9 + 12 * 4 = 57 and gives 440 Hz. C5 is 60, three half
    /// tones higher, about 523 Hz.
    /// </summary>
    public static double Pitch(int halfTones) => 440 * Math.Pow(2, (halfTones - 57) / 12.0);

    /// <summary>
    /// The decay shortens as the pitch rises, as on real bars: 0.42 s at 440 Hz, about 0.31 s at
    /// 880 Hz.
    /// </summary>
    public static float[] Marimba(double hertz, double _ = 0) =>
        Struck(hertz, 0.42 * Math.Pow(440 / hertz, 0.45), (1, 1, 1), (3.93, 0.22, 0.3), (9.4, 0.06, 0.12));

    public static float[] Bell(double hertz, double _ = 0) =>
        Struck(hertz, 0.5 * Math.Pow(1000 / hertz, 0.3), (1, 1, 1), (2.01, 0.12, 0.7), (3.01, 0.2, 0.35), (6.2, 0.06, 0.15));

    public static float[] Pluck(double hertz, double _ = 0) =>
        Struck(hertz, 0.5 * Math.Pow(440 / hertz, 0.3), (1, 0.85, 1), (2, 0.27, 0.6), (3, 0.1, 0.42), (4, 0.05, 0.32), (5, 0.04, 0.26), (6, 0.02, 0.22));

    /// <summary>
    /// The decay follows the step but stops at 0.7 s. Struck makes the note six decays long, so a
    /// bass note still rings under the ones after it.
    /// </summary>
    public static float[] Bass(double hertz, double seconds) =>
        Struck(hertz, Math.Min(0.7, seconds), (1, 1, 1), (2, 0.35, 0.7), (3, 0.12, 0.4));

    public static float[] Glass(double hertz, double _ = 0) =>
        Struck(hertz, 0.1, (1, 1, 1), (1.53, 0.6, 0.7), (2.32, 0.4, 0.5), (3.7, 0.2, 0.3));

    public static float[] Knock(double hertz, double _ = 0) => Struck(hertz, 0.022, (1, 1, 1), (2.4, 0.5, 0.6), (4.1, 0.2, 0.4));

    public static float[] Thud(double hertz, double _ = 0) => Struck(hertz, 0.1, (1, 1, 1), (1.6, 0.4, 0.5));

    // Partials that die away: the multiple of the pitch, the loudness, the length relative to the first.
    private static float[] Struck(double hertz, double decay, params (double Multiple, double Gain, double Length)[] partials) => Tone(decay * 6, t =>
    {
        // Partials from 16 kHz up are left out, because those beyond half the sample rate would
        // fold back as false low tones. Marimba at A6, 1760 Hz, loses its 9.4 partial at 16544 Hz.
        // After six decays the first partial is down to e^-6, about 0.25 percent, so the end makes
        // no click; this holds while no partial has a length above 1.
        var sum = 0.0;
        foreach (var (multiple, gain, length) in partials)
            if (hertz * multiple < 16000)
                sum += gain * Math.Sin(Math.Tau * hertz * multiple * t) * Math.Exp(-t / (decay * length));
        // The first 2 ms, about 88 samples, rise from zero to soften the attack.
        return sum * Math.Min(1, t / 0.002);
    });

    /// <summary>
    /// Two sines 0.2 percent below and above the pitch drift against each other and make a slow
    /// swell, about 0.9 times a second at 220 Hz. The note lasts 0.8 s beyond its length and fades
    /// out while the next chord fades in, so chords melt together.
    /// </summary>
    public static float[] Pad(double hertz, double seconds) => Tone(seconds + 0.8, t =>
        (Math.Sin(Math.Tau * hertz * 0.998 * t) + Math.Sin(Math.Tau * hertz * 1.002 * t) + 0.3 * Math.Sin(Math.Tau * hertz * 2 * t))
        * Math.Min(1, t / 0.8) * Math.Min(1, (seconds + 0.8 - t) / 0.8));

    /// <summary>A bubble: the pitch runs up while the tone dies.</summary>
    public static float[] Pop(double hertz, double _ = 0)
    {
        // The turns of the wave are summed sample by sample because the pitch moves; multiplying
        // the current pitch by the time would bend it wrongly. This relies on Tone calling the
        // function once for each sample, in order.
        var turn = 0.0;
        return Tone(0.16, t =>
        {
            turn += hertz * (1 + 14 * t) / Rate;
            return Math.Sin(Math.Tau * turn) * Math.Exp(-t / 0.028) * Math.Min(1, t / 0.002);
        });
    }

    public static float[] Slide(double from, double to, double seconds, double wobble = 0)
    {
        var turn = 0.0;
        return Tone(seconds, t =>
        {
            // The square root does most of the slide early: after a quarter of the time, half the
            // interval is covered. The 16 Hz wobble shrinks to nothing by the end.
            var part = t / seconds;
            var shake = 1 + wobble * (1 - part) * Math.Sin(Math.Tau * 16 * t);
            turn += from * Math.Pow(to / from, Math.Sqrt(part)) * shake / Rate;
            // The envelope starts and ends at zero and peaks at about a third of the length. The
            // part stays below 1, which keeps the sine from going negative, where the power 1.5
            // would give NaN.
            return (Math.Sin(Math.Tau * turn) + 0.15 * Math.Sin(2 * Math.Tau * turn)) * Math.Pow(Math.Sin(Math.PI * Math.Pow(part, 0.6)), 1.5);
        });
    }

    /// <summary>A toy motor: soft beats that grow faster or slower.</summary>
    public static float[] Purr(double seconds, double from, double to)
    {
        var turn = 0.0;
        return Tone(seconds, t =>
        {
            // The two rates are beats per second, not a pitch. Each beat holds five full waves, so
            // 18 beats a second also hum at 90 Hz and 42 at 210 Hz. Whole waves mean that each
            // beat begins and ends at zero.
            turn += (from + (to - from) * t / seconds) / Rate;
            var beat = turn % 1;
            return Math.Sin(Math.Tau * 5 * beat) * Math.Exp(-beat * 5) * Math.Sin(Math.PI * Math.Pow(t / seconds, 0.7));
        });
    }

    public static float[] Whoosh(double seconds, double from, double to)
    {
        // The fixed seed keeps the noise the same on each run.
        var noise = new Random(1);
        double low = 0, band = 0;
        return Tone(seconds, t =>
        {
            var part = t / seconds;
            // Noise passes a band filter whose centre glides from one frequency to the other by
            // equal ratios. With this damping of 0.9 the filter blows up when the centre goes
            // above roughly 9.8 kHz; the highest one used is 7000 Hz.
            var tune = 2 * Math.Sin(Math.PI * from * Math.Pow(to / from, part) / Rate);
            low += tune * band;
            band += tune * (2 * noise.NextDouble() - 1 - low - 0.9 * band);
            return band * Math.Pow(Math.Sin(Math.PI * Math.Pow(part, 0.7)), 2);
        });
    }

    public static float[] Shaker()
    {
        var noise = new Random(2);
        var before = 0.0;
        return Tone(0.09, t =>
        {
            var now = noise.NextDouble();
            // The difference between neighbouring random values removes the low part of the noise
            // and leaves a bright hiss. The first difference has no real predecessor, but the
            // attack is zero there.
            var edge = now - before;
            before = now;
            return edge * Math.Min(1, t / 0.012) * Math.Exp(-t / 0.02);
        });
    }

    private static float[] Tone(double seconds, Func<double, double> wave)
    {
        // The length is rounded down, and 0 seconds give an empty array, which Add mixes in as
        // nothing. The loop must stay sequential, since several waves keep state between samples.
        var samples = new float[(int)(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (float)wave((double)i / Rate);
        return samples;
    }
}

/// <summary>A stereo recording that notes are mixed into. In a loop, what rings past the end sounds at the start.</summary>
sealed class Sound(double seconds, bool loops)
{
    private readonly float[] left = new float[(int)Math.Round(seconds * Rate)];
    private readonly float[] right = new float[(int)Math.Round(seconds * Rate)];

    public double Seconds => (double)left.Length / Rate;

    /// <summary>
    /// Decibels relative to full scale: an amplitude of 1 is 0 dB and 0.5 is about -6 dB. Mixing
    /// may go above 0, because floats do not clip and Level comes later.
    /// </summary>
    public double Peak => 20 * Math.Log10(Math.Max(left.Max(Math.Abs), right.Max(Math.Abs)));

    /// <summary>Mixes a note in; <paramref name="pan"/> goes from -1, left, to 1, right.</summary>
    public Sound Add(double at, float[] samples, double gain, double pan = 0)
    {
        // The time must not be negative. The gains are a cosine and a sine of the same angle, so
        // the power stays equal wherever the note sits; in the middle each side gets 0.71 of the
        // gain.
        var start = (int)(at * Rate);
        var toLeft = (float)(gain * Math.Cos((pan + 1) * Math.PI / 4));
        var toRight = (float)(gain * Math.Sin((pan + 1) * Math.PI / 4));
        for (var i = 0; i < samples.Length && (loops || start + i < left.Length); i++)
        {
            // Only a loop gets past the end here, and the remainder sends that part to the
            // beginning; in other sounds the loop condition has already cut it off.
            var place = (start + i) % left.Length;
            left[place] += samples[i] * toLeft;
            right[place] += samples[i] * toRight;
        }
        return this;
    }

    /// <summary>Plays words like "C5 . E5+G5": one word a step, "+" joins notes, "." lets the last one ring.</summary>
    public Sound Tune(double at, double step, Instrument instrument, string notes, double gain, double pan = 0)
    {
        // The position of a word sets its time, so "." must be written for each silent step. Words
        // 0, 4, 8 and so on are accented and the others get 0.86 of the gain, with "." counted,
        // whatever the length of the bar.
        var words = Words(notes);
        for (var i = 0; i < words.Length; i++)
            if (words[i] != ".")
                foreach (var note in words[i].Split('+'))
                    Add(at + i * step, instrument(Note(note), step), gain * (i % 4 == 0 ? 1 : 0.86), pan);
        return this;
    }

    /// <summary>One chord a bar, broken by a pattern of steps: 0 1 2 are its notes, 3 the first an octave up, -3 an octave down, * all.</summary>
    public Sound Chords(double step, int stepsInBar, string chords, Instrument instrument, string pattern, double gain, double pan = 0)
    {
        var (names, steps) = (Words(chords), Words(pattern));
        // The pattern is spread over the bar whatever its number of words: eight words in a bar of
        // 8 last one step each, while the single "*" lasts the whole bar.
        var held = step * stepsInBar / steps.Length;
        for (var bar = 0; bar < names.Length; bar++)
        {
            // Roots from G up are taken an octave lower, which keeps them between G3 and F sharp
            // 4, so the chords stay close together: C is C4, but Am starts on A3.
            var root = HalfTone(names[bar]) + (HalfTone(names[bar]) < 7 ? 48 : 36);
            int[] tones = [root, root + (names[bar].EndsWith('m') ? 3 : 4), root + 7];
            for (var i = 0; i < steps.Length; i++)
            {
                // Adding 6 keeps the remainder and the division right for negative picks down to
                // -6. Pick -1 gives 5: tone 2, the fifth, in octave 5 / 3 - 2 = -1. Pick 4 gives
                // 10: tone 1, the third, one octave up.
                int[] picks = steps[i] switch { "." => [], "*" => [0, 1, 2], var word => [int.Parse(word, CultureInfo.InvariantCulture)] };
                foreach (var pick in picks)
                    Add(bar * stepsInBar * step + i * held, instrument(Pitch(tones[(pick + 6) % 3] + 12 * ((pick + 6) / 3 - 2)), held), gain * (i == 0 ? 1 : 0.85), pan);
            }
        }
        return this;
    }

    /// <summary>Repeats a bar of drum strokes, marked "x".</summary>
    public Sound Beat(double step, int stepsInBar, int fromBar, int toBar, float[] stroke, string pattern, double gain, double pan)
    {
        // The last bar is not included: bars 8 to 16 are steps 64 to 127 with 8 steps in a bar.
        // The pattern is read by character, so it needs one for each step and no blanks.
        for (var i = fromBar * stepsInBar; i < toBar * stepsInBar; i++)
            if (pattern[i % stepsInBar] == 'x')
                Add(i * step, stroke, gain, pan);
        return this;
    }

    public Sound Knocks(double at, double step, double[] pitches, double gain)
    {
        for (var i = 0; i < pitches.Length; i++)
            Add(at + i * step, Knock(pitches[i]), gain * (i % 2 == 0 ? 1 : 0.8));
        return this;
    }

    /// <summary>A handful of short notes of any pitch between two, dying away.</summary>
    public Sound Scatter(double at, double during, int count, double low, double high, Instrument instrument, double gain)
    {
        // The count is the seed, so the same call gives the same notes, and changing the count
        // rerolls them all. Starts are evenly spaced with up to 20 ms of jitter. With 9 notes the
        // gain falls from 1 to about 0.47.
        var dice = new Random(count);
        for (var i = 0; i < count; i++)
            Add(at + during * i / count + 0.02 * dice.NextDouble(), instrument(low + (high - low) * dice.NextDouble()), gain * (1 - 0.6 * i / count));
        return this;
    }

    /// <summary>The echo of a small room: delays that feed themselves, then two that blur. A loop runs through it twice, so that its end is heard at its start.</summary>
    public void Room(double wet, double feedback)
    {
        // The delays on the right are 23 samples longer, so the two sides echo differently and the
        // room sounds wide.
        foreach (var (side, offset) in new[] { (left, 0), (right, 23) })
        {
            // The copy is needed because the side is overwritten as the echo is computed, while a
            // loop reads the dry sound a second time.
            var dry = (float[])side.Clone();
            var combs = new[] { 1116, 1277, 1422, 1617 }.Select(length => (Line: new double[length + offset], Damped: new double[1])).ToArray();
            var blurs = new[] { 556, 225 }.Select(length => new double[length + offset]).ToArray();
            // In a loop the second pass starts with the delay lines full of the echo of the end,
            // and its output replaces that of the first.
            for (var i = 0; i < side.Length * (loops ? 2 : 1); i++)
            {
                var echo = 0.0;
                foreach (var (line, damped) in combs)
                {
                    var heard = line[i % line.Length];
                    echo += heard;
                    // A low-pass inside the feedback makes high tones die sooner, as in a real
                    // room. The feedback must stay below 1, or the echo would grow instead of
                    // fading.
                    damped[0] += 0.6 * (heard - damped[0]);
                    line[i % line.Length] = dry[i % dry.Length] + feedback * damped[0];
                }
                foreach (var line in blurs)
                {
                    // This all-pass step smears the echo in time but leaves the level of each
                    // frequency as it is. The old value must be read before it is overwritten,
                    // since the output needs both.
                    var heard = line[i % line.Length];
                    line[i % line.Length] = echo + 0.5 * heard;
                    echo = heard - 0.5 * line[i % line.Length];
                }
                side[i % side.Length] = (float)(dry[i % dry.Length] + wet * echo);
            }
        }
    }

    public void FadeOut(double during)
    {
        var count = (int)(during * Rate);
        // Counts back from the last sample, which keeps only 1 / count of its level. The fade must
        // not be longer than the sound, or the index runs out of the array.
        for (var i = 1; i <= count; i++)
        {
            left[^i] *= (float)i / count;
            right[^i] *= (float)i / count;
        }
    }

    /// <summary>Brings the loudest stretch of <paramref name="window"/> seconds to a loudness as ears weigh it (ITU-R BS.1770), below a peak.</summary>
    public void Level(double loudness, double peak, double window)
    {
        // Running sums of the weighted power of both sides: the energy of any stretch is then one
        // subtraction, so testing each start position stays cheap.
        var power = new double[left.Length + 1];
        var (a, b) = (Weighed(left), Weighed(right));
        for (var i = 0; i < left.Length; i++)
            power[i + 1] = power[i] + a[i] * a[i] + b[i] * b[i];
        var length = Math.Min(left.Length, (int)(window * Rate));
        // The divisor is the full window even when the sound is shorter, as if silence followed. A
        // clip of 0.12 s is averaged over 0.2 s and so is raised more.
        var loudest = Enumerable.Range(0, left.Length - length + 1).Max(i => power[i + length] - power[i]) / (window * Rate);
        // The standard defines loudness as -0.691 + 10 log10 of the power, hence the sum here. The
        // smaller gain wins: a sound at -26 aiming for -20 needs 6 dB, but with its peak at -5 and
        // a limit of -2 it gets only 3.
        var gain = Math.Min(loudness + 0.691 - 10 * Math.Log10(loudest), peak - Peak);
        foreach (var side in new[] { left, right })
            for (var i = 0; i < side.Length; i++)
                side[i] *= (float)Math.Pow(10, gain / 20);
    }

    private static double[] Weighed(float[] samples)
    {
        // The ear's weighting takes two filters: a shelf that lifts the highs by about 4 dB, then
        // a cut of the deep bass. The coefficients are derived from Rate, so they follow if it
        // changes. The samples are copied, so measuring does not alter the recording.
        double K = Math.Tan(Math.PI * 1681.97 / Rate), high = 1.58486, middle = 1.25872, scale = 1 + K / 0.70718 + K * K;
        var shelf = Filter([.. samples], (high + middle * K / 0.70718 + K * K) / scale, 2 * (K * K - high) / scale,
            (high - middle * K / 0.70718 + K * K) / scale, 2 * (K * K - 1) / scale, (1 - K / 0.70718 + K * K) / scale);
        // Both values are reused for the second filter, so the shelf must be finished before this.
        K = Math.Tan(Math.PI * 38.135 / Rate);
        scale = 1 + K / 0.50033 + K * K;
        return Filter(shelf, 1, -2, 1, 2 * (K * K - 1) / scale, (1 - K / 0.50033 + K * K) / scale);
    }

    private static double[] Filter(double[] samples, double b0, double b1, double b2, double a1, double a2)
    {
        // Two values carry the filter's memory from one sample to the next, so the samples must
        // pass once and in order. The coefficients are already divided by a0, which is why it is
        // not a parameter.
        double first = 0, second = 0;
        return [.. samples.Select(x =>
        {
            var y = b0 * x + first;
            first = b1 * x - a1 * y + second;
            second = b2 * x - a2 * y;
            return y;
        })];
    }

    public void Save(string file, bool stereo)
    {
        var start = new ProcessStartInfo("ffmpeg") { RedirectStandardInput = true };
        // The arguments describe raw 32-bit floats on standard input, which carry no header, so
        // rate and channels must match what is written below. An existing file is replaced. The
        // text is split at blanks afterwards, so a file name must not contain any.
        var format = $"-v error -y -f f32le -ar {Rate} -ac {(stereo ? 2 : 1)} -i - -c:a libvorbis -q:a {(stereo ? 4 : 3)} -map_metadata -1 -fflags +bitexact -flags:a +bitexact {file}";
        foreach (var word in Words(format))
            start.ArgumentList.Add(word);
        using var encoder = Process.Start(start)!;
        // This inner block must close before the wait: closing the stream tells ffmpeg that the
        // input has ended, and otherwise both sides would wait forever.
        using (var samples = new BinaryWriter(new BufferedStream(encoder.StandardInput.BaseStream, 1 << 16)))
            for (var i = 0; i < left.Length; i++)
            {
                // Stereo samples alternate left and right; mono is the average of both sides.
                samples.Write(stereo ? left[i] : (left[i] + right[i]) / 2);
                if (stereo)
                    samples.Write(right[i]);
            }
        encoder.WaitForExit();
        if (encoder.ExitCode != 0)
            throw new InvalidOperationException($"ffmpeg could not write {file}");
    }

    /// <summary>
    /// A null separator splits at any white space, and empty entries are dropped, so line breaks
    /// and double blanks in the scores are only layout and take no time.
    /// </summary>
    private static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
