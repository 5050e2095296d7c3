using System.Collections.Concurrent;
using Microsoft.Xna.Framework.Audio;

namespace Engine.Sound;

/// <summary>All sounds and music of the game, by name. Each is made from a patch, a JSON file, in the background when it is first played.</summary>
public sealed class Sounds : IDisposable
{
    /// <summary>Number of sounds that may play at once. Further effects stay silent.</summary>
    const int MostSpeakers = 24;
    /// <summary>Seconds within which the same sound is not started again: it would only be twice as loud.</summary>
    const float Together = 0.03f;
    /// <summary>Number of pieces of music that stay ready, 15 MB each: one for the road, and one for its bosses.</summary>
    const int MostMusic = 2;
    /// <summary>Milliseconds between two searches for a sound card.</summary>
    const int Patience = 5000;

    readonly Action<string> _log;
    readonly ConcurrentQueue<string> _messages = new();
    readonly Task<Dictionary<string, Clip?>> _clips;
    readonly HashSet<string> _missing = [];
    readonly List<SoundSource> _playing = [];
    readonly List<Speaker> _speakers = [];
    readonly List<SoundSource> _passing = [];
    readonly Stack<SoundSource> _spare = [];
    readonly List<Clip> _music = [];   // the pieces that are ready, the last played at the end
    volatile bool _isSilent, _isCardGone;
    Task _look = Task.CompletedTask;
    long _lookedAt = Environment.TickCount64;
    double _time;

    /// <param name="content">The folder that holds <c>sounds</c> and <c>music</c>.</param>
    /// <param name="log">Called with each problem, from <see cref="Update"/> only.</param>
    /// <param name="silent">Whether to make no sound. Everything else works as usual.</param>
    public Sounds(string content, Action<string> log, bool silent = false)
    {
        _log = log;
        _isSilent = silent;
        _clips = Task.Run(() => Read(content));
        if (!silent) _look = Task.Run(LookForCard);
    }

    internal bool IsSilent => _isSilent || _isCardGone;
    internal IReadOnlyList<SoundSource> Playing => _playing;

    public bool Has(string name) => _clips.Result.GetValueOrDefault(name) is not null;

    public float Seconds(string name) => Find(name)?.Seconds ?? 0;

    /// <summary>Whether the sound is in tune with the music, so that its pitch must not be changed.</summary>
    public bool IsTuned(string name) => Find(name)?.Score.IsTuned ?? false;

    /// <summary>Plays a sound once.</summary>
    public void Play(string name, float volume = 1, float pitch = 1)
    {
        var source = _spare.TryPop(out var spare) ? spare : NewSource();
        source.Clip = name;
        source.Volume = volume;
        source.Pitch = pitch;
        source.Play();
        _passing.Add(source);
    }

    /// <summary>Returns a new source, for music and for sounds that are stopped or changed later.</summary>
    public SoundSource NewSource() => new(this);

    /// <summary>Silences all sounds at once, even while no frames run.</summary>
    public static void Mute(bool isMuted) => SoundEffect.MasterVolume = isMuted ? 0 : 1;

    /// <summary>Call once a frame with the real time that has passed.</summary>
    public void Update(float seconds)
    {
        while (_messages.TryDequeue(out string? message)) _log(message);
        _time += seconds;
        if (!_isSilent && _look.IsCompleted && Environment.TickCount64 - _lookedAt > Patience)
            (_look, _lookedAt) = (Task.Run(LookForCard), Environment.TickCount64);
        for (int i = _playing.Count - 1; i >= 0; i--)
            if (!_playing[i].Update(seconds)) Drop(_playing, i);
        for (int i = _speakers.Count - 1; i >= 0; i--)
            if (!_speakers[i].Update(seconds)) Drop(_speakers, i);
        for (int i = _passing.Count - 1; i >= 0; i--)
        {
            if (_passing[i].IsPlaying) continue;
            _spare.Push(_passing[i]);
            Drop(_passing, i);
        }
    }

    public void Dispose()
    {
        foreach (var speaker in _speakers) speaker.Dispose();
        foreach (var clip in _clips.Result.Values) clip?.Dispose();
    }

    internal Clip? Find(string name)
    {
        if (_clips.Result.TryGetValue(name, out var clip)) return clip;
        if (_missing.Add(name)) _messages.Enqueue($"There is no sound '{name}': it stays silent.");
        return null;
    }

    /// <summary>
    /// Registers a source that starts to play. Returns the share of its volume that it keeps, so that many sounds are hardly louder than one; 0 if it
    /// stays silent.
    /// </summary>
    internal float Register(SoundSource source, Clip clip)
    {
        float crowd = 1f;
        bool isTwin = _time < clip.RestsUntil;
        foreach (var other in _playing)
        {
            if (other.Current is not { IsMusic: false } sounding || other == source || other.Share == 0) continue;
            isTwin |= sounding == clip && other.Time < Together;
            crowd += MathF.Exp(-8 * other.Time);
        }
        if (!_playing.Contains(source)) _playing.Add(source);
        if (clip.IsMusic) return 1;
        if (isTwin || _speakers.Count >= MostSpeakers) return 0;
        clip.RestsUntil = _time + clip.Score.Rest;
        return MathF.Pow(crowd, -0.7f);
    }

    internal Speaker Rent(Clip clip)
    {
        var speaker = clip.Rent();
        _speakers.Add(speaker);
        if (clip.IsMusic) ForgetOldMusic(clip);
        return speaker;
    }

    void ForgetOldMusic(Clip heard)
    {
        _music.Remove(heard);
        _music.Add(heard);
        for (int i = 0; i < _music.Count && _music.Count > MostMusic;)
        {
            if (_music[i].TryForget()) _music.RemoveAt(i);
            else i++;
        }
    }

    /// <summary>Whether the sound can be heard now. If not, it is being made.</summary>
    internal bool IsReady(Clip clip)
    {
        if (clip.TryOrder()) Task.Run(() => Make(clip));
        return clip.IsMade;
    }

    static void Drop<T>(List<T> list, int index)
    {
        list[index] = list[^1];
        list.RemoveAt(list.Count - 1);
    }

    /// <summary>Reads all patches by name. A broken one has no clip.</summary>
    Dictionary<string, Clip?> Read(string content)
    {
        var clips = new Dictionary<string, Clip?>();
        string effects = Path.Combine(content, "sounds");
        Read<EffectPatch>(effects, patch => Score.Of(patch, Base));
        Read<MusicPatch>(Path.Combine(content, "music"), Score.Of);
        return clips;

        EffectPatch Base(Name name)
        {
            string file = Path.Combine(effects, "base", name.Text + ".json");
            if (!File.Exists(file)) throw new PatchException(name.Offset, $"there is no file {file}");
            return PatchReader.Read<EffectPatch, EffectPatch>(file, patch => patch);
        }

        void Read<TPatch>(string folder, Func<TPatch, Score> score)
        {
            if (!Directory.Exists(folder))
            {
                _messages.Enqueue($"There is no folder {folder}: its sounds stay silent.");
                return;
            }
            foreach (string file in Directory.GetFiles(folder, "*.json"))
            {
                string name = Path.GetFileNameWithoutExtension(file);
                clips[name] = null;
                try
                {
                    clips[name] = new Clip(PatchReader.Read(file, score));
                }
                catch (Exception error) when (error is InvalidDataException or IOException)
                {
                    _messages.Enqueue($"The sound '{name}' stays silent. {error.Message}");
                }
            }
        }
    }

    void Make(Clip clip)
    {
        try
        {
            _look.Wait();
            if (IsSilent)
            {
                clip.TryForget();
                return;
            }
            clip.Make();
            // Making music leaves much garbage, which otherwise would not be collected for hours.
            if (clip is { IsMusic: true, IsMade: true }) Memory.Tidy();
        }
        catch (Exception error)
        {
            GiveUp(error);
        }
    }

    void LookForCard()
    {
        try
        {
            bool isGone = !SoundCard.TryOpen();
            if (isGone && !_isCardGone) _messages.Enqueue("There is no sound card, so the game is silent until one comes.");
            _isCardGone = isGone;
        }
        catch (Exception error)
        {
            GiveUp(error);
        }
    }

    void GiveUp(Exception error)
    {
        if (!Interlocked.Exchange(ref _isSilent, true))
            _messages.Enqueue($"No sound can be played, so the game is silent: {error.GetBaseException().Message}");
    }
}
