using Varnholt.Player;

// What tests let a process of its own do.
switch (args)
{
    case ["write-saves", var folder]: SaveTrials.WriteForEver(folder); break;
    case ["crowd-of-sounds"]: CrowdOfSounds.Play(); break;
    case ["late-sound-device", var folder]: LateSoundDevice.Play(folder); break;
    default: throw new ArgumentException($"there is no '{string.Join(' ', args)}' here");
}
