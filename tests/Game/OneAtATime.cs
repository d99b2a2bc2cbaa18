// A running game is reached through static instances, so two cannot run side by side. Switched off for the whole project,
// no test can forget it; tests that need no game are quick anyway.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
