using Varnholt.Bench;

if (args is ["write-saves", var folder]) SaveTrials.WriteForEver(folder);
return 0;
